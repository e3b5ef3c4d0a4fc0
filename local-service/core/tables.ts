// The tables of the local service, which simulate a Supabase database in memory.

import { createMemory, type Memory } from './memory';
import { type Fields, readFields } from './read';
import { ServiceError } from './ServiceError';
import { databaseTime } from './time';

export type TableDefinition<Row extends Fields> = {
  name: string;
  /** The column with the owner's user id. Clients can only change their own rows. */
  owner: keyof Row & string;
  /**
   * Returns a new row with every column. A column with a text as its default accepts only texts. One with null accepts
   * anything.
   */
  newRow(): Row;
  /** By default, only the owner may read the row. */
  isPublic?(row: Row, readerId?: string): boolean;
  readOnly?: (keyof Row & string)[];
  /** Groups of columns whose combined values must be unique. Defaults to `id`. */
  unique?: (keyof Row & string)[][];
  /** Columns that contain the `id` of another table. */
  references?: { column: keyof Row & string; table: string }[];
};

/** The definition of a table whose row type isn't known. */
type TableRules = {
  name: string;
  owner: string;
  newRow(): Fields;
  isPublic?(row: Fields, readerId?: string): boolean;
  readOnly?: string[];
  unique?: string[][];
  references?: { column: string; table: string }[];
};

/** Methods, not function properties: only then does TypeScript accept every table as a `Table<Fields>`. */
export type Table<Row extends Fields> = {
  definition: TableRules;
  rows(where?: (row: Row) => boolean): Row[];
  find(where: (row: Row) => boolean): Row | undefined;
  insert(values: Partial<Row>): Row;
  update(where: (row: Row) => boolean, changes: Partial<Row>): Row[];
  remove(where: (row: Row) => boolean): Row[];
  /** Validates columns that come from a client. */
  readColumns(values: unknown): Partial<Row>;
};

export type RowChange = {
  table: Table<Fields>;
  type: 'INSERT' | 'UPDATE' | 'DELETE';
  row: Fields;
  old: Fields;
};

export type Tables = ReturnType<typeof createTables>;

const ownedBy = (userId: string, table: Table<Fields>) => (row: Fields) =>
  row[table.definition.owner] === userId;

export function createTables(memory = createMemory()) {
  const tables = new Map<string, Table<Fields>>();
  const listeners = new Set<(change: RowChange) => void>();

  return {
    findTable: (name: string) => tables.get(name),
    onChange: (listener: (change: RowChange) => void) => listeners.add(listener),
    rowsOf: (userId: string) =>
      Object.fromEntries([...tables].map(([name, table]) => [name, table.rows(ownedBy(userId, table))])),
    removeRowsOf(userId: string) {
      for (const table of tables.values()) table.remove(ownedBy(userId, table));
    },
    add<Row extends Fields>(definition: TableDefinition<Row>): Table<Row> {
      const table = createTable(definition, memory, (type, row, old) => {
        for (const listener of listeners) listener({ table, type, row, old });
      });
      tables.set(definition.name, table);
      return table;
    },
  };
}

function createTable<Row extends Fields>(
  definition: TableDefinition<Row>,
  memory: Memory,
  announce: (type: RowChange['type'], row: Fields, old: Fields) => void,
): Table<Row> {
  const { name, newRow, unique = [['id']] } = definition;
  const columns: Fields = newRow();
  // `read` may return outdated rows, so changes need the `current` ones.
  const storedRows = memory.createValue<Row[]>([]);

  const indexes = unique
    // Not every table has the default column `id`.
    .filter((group) => group.every((column) => column in columns))
    .map((group) => ({
      group,
      usedValues: new Set<string>(),
      valuesOf: (row: Row) => JSON.stringify(group.map((column) => row[column])),
    }));

  const refuseDuplicate = (row: Row, old?: Row) => {
    for (const { group, usedValues, valuesOf } of indexes) {
      const values = valuesOf(row);
      // A row doesn't conflict with its own earlier version.
      if (!usedValues.has(values) || (old && valuesOf(old) === values)) continue;
      throw new ServiceError(409, '23505', `${name} already has a row with this ${group.join(', ')}`);
    }
  };
  const reindex = (old: Row | null, row: Row | null) => {
    for (const { usedValues, valuesOf } of indexes) {
      if (old) usedValues.delete(valuesOf(old));
      if (row) usedValues.add(valuesOf(row));
    }
  };

  const check: (values: Fields) => asserts values is Partial<Row> & Fields = (values) => {
    for (const [column, value] of Object.entries(values)) {
      if (!(column in columns)) {
        throw new ServiceError(400, 'PGRST204', `Could not find the '${column}' column of '${name}'`);
      }
      // The column's default value shows its type.
      const example = columns[column];
      if (example === null) continue;
      if (value === null) throw new ServiceError(400, '23502', `${name}.${column} can't be null`);
      if (typeof value !== typeof example) {
        throw new ServiceError(400, '22P02', `${name}.${column} must be a ${typeof example}`);
      }
    }
  };

  return {
    definition,
    rows: (where = () => true) => storedRows.read().filter(where),
    find: (where) => storedRows.read().find(where),
    insert(values) {
      const row = { ...newRow(), ...values };
      refuseDuplicate(row);
      reindex(null, row);
      storedRows.change((rows) => [...rows, row]);
      announce('INSERT', row, {});
      return row;
    },
    update(where, changes) {
      const found = storedRows.current().filter(where);
      const changed = new Map(found.map((old) => [old, { ...old, ...changes }]));
      for (const [old, row] of changed) refuseDuplicate(row, old);
      for (const [old, row] of changed) reindex(old, row);
      storedRows.change((rows) => rows.map((row) => changed.get(row) ?? row));
      for (const [old, row] of changed) announce('UPDATE', row, old);
      return [...changed.values()];
    },
    remove(where) {
      const removed = new Set(storedRows.current().filter(where));
      storedRows.change((rows) => rows.filter((row) => !removed.has(row)));
      for (const row of removed) {
        reindex(row, null);
        announce('DELETE', {}, row);
      }
      return [...removed];
    },
    readColumns(input) {
      const values = Object.fromEntries(
        Object.entries(readFields(input)).map(([column, value]) => [column, columnValue(column, value)]),
      );
      check(values);
      return values;
    },
  };
}

/** Converts times, which clients write in different formats, to the stored one. */
export const columnValue = (column: string, value: unknown) =>
  column.endsWith('_at') && typeof value === 'string' ? (databaseTime(value) ?? value) : value;
