/** Readers for data from outside. None of them throws: a value of the wrong type gives the default. */

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const asRecord = (value: unknown) => (isRecord(value) ? value : {});

/** Returns null for a blank string, too. */
export const asText = (value: unknown) => (typeof value === 'string' && value.trim() ? value : null);

/** Returns any string, even a blank one. */
export const asAnyText = (value: unknown) => (typeof value === 'string' ? value : undefined);

export const asNumber = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

export const asFlag = (value: unknown, fallback = false) => (typeof value === 'boolean' ? value : fallback);

export const asOneOf = <Option>(options: readonly Option[], value: unknown) =>
  options.find((option) => option === value) ?? null;

export const asTexts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((item) => asText(item) !== null) : [];

export const asRecords = <Item>(value: unknown, read: (record: Record<string, unknown>) => Item): Item[] =>
  Array.isArray(value) ? value.filter(isRecord).map(read) : [];

/** Returns the table's entry for a key from outside, which may also be "__proto__" or "constructor". */
export const lookUp = <Value>(table: Record<string, Value>, key: string | null | undefined) =>
  typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined;

export function parseJson(
  text: string | null | undefined,
  revive?: Parameters<typeof JSON.parse>[1],
): unknown {
  try {
    return JSON.parse(text ?? '', revive);
  } catch {
    return undefined;
  }
}

/** Removes half emoji, which remain when a text is cut. The database refuses them, and no URL can contain them. */
export const stripLoneSurrogates = (text: string) =>
  text.replace(/([\ud800-\udbff][\udc00-\udfff])|[\ud800-\udfff]/g, '$1');
