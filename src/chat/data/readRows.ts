import { asText, isRecord } from '@/services/parse';

type Row = Record<string, unknown>;

/** Throws if the response has a different shape. Otherwise it would look like an empty chat or list. */
export function readRow<Item>(row: unknown, read: (row: Row) => Item): Item {
  if (!isRecord(row) || !asText(row.id)) throw new Error('The answer is no row');
  return read(row);
}

export function readRows<Item>(rows: unknown, read: (row: Row) => Item): Item[] {
  if (!Array.isArray(rows)) throw new Error('The answer is no list of rows');
  return rows.map((row) => readRow(row, read));
}
