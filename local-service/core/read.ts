/** Whatever JSON may hold, by name. */
export type Fields = Record<string, unknown>;

export const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Readers for what comes from outside: each returns the wanted type, or a default. */
export const readFields = (value: unknown): Fields => (isFields(value) ? value : {});

export const readList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export const readText = (value: unknown, otherwise = '') => (typeof value === 'string' ? value : otherwise);

export const readNumber = (value: unknown, otherwise: number) =>
  typeof value === 'number' && Number.isFinite(value) ? value : otherwise;

export const readTexts = (value: unknown) => readList(value).filter((item) => typeof item === 'string');
