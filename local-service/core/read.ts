/** An object from JSON, whose fields may have any type. */
export type Fields = Record<string, unknown>;

export const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** These functions read untrusted data. Each returns a value of the expected type, or else a default. */
export const readFields = (value: unknown): Fields => (isFields(value) ? value : {});

export const readList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export const readText = (value: unknown, otherwise = '') => (typeof value === 'string' ? value : otherwise);

export const readNumber = (value: unknown, otherwise: number) =>
  typeof value === 'number' && Number.isFinite(value) ? value : otherwise;

export const readTexts = (value: unknown) => readList(value).filter((item) => typeof item === 'string');
