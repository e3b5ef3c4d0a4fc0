import { createPast, type Past } from './past';
import { type Fields, readFields } from './read';
import { ServiceError } from './ServiceError';
import { databaseTime } from './time';

export type TableDefinition<Row extends Fields> = {
  name: string;
  /** The column with the owner's user id. Only the owner sees and changes a row. */
  owner: keyof Row & string;
  /** A new row with every column. A column that starts as a text stays a text; one that starts as null takes anything. */
  newRow(): Row;
  /** The rows that others than their owner may read. */
  isPublic?(row: Row, readerId?: string): boolean;
  /** Columns that only the service writes. */
  readOnly?: (keyof Row & string)[];
  /** Groups of columns whose values stand only once; `id` unless told otherwise. */
  unique?: (keyof Row & string)[][];
  /** Columns that hold another table's `id`; by them, rows are read together with those of the other table. */
  references?: { column: keyof Row & string; table: string }[];
};

/** What is known of a table whose rows could be any. */
type TableRules = {
  name: string;
  owner: string;
  newRow(): Fields;
  isPublic?(row: Fields, readerId?: string): boolean;
  readOnly?: string[];
  unique?: string[][];
  references?: { column: string; table: string }[];
};

/** Methods, not function properties, so that a table of anything can be used as a table of `Fields`. */
export type Table<Row extends Fields> = {
  definition: TableRules;
  rows(where?: (row: Row) => boolean): Row[];
  find(where: (row: Row) => boolean): Row | undefined;
  insert(values: Partial<Row>): Row;
  update(where: (row: Row) => boolean, changes: Partial<Row>): Row[];
  remove(where: (row: Row) => boolean): Row[];
  /** Checks columns that come from outside. */
  read(values: unknown): Partial<Row>;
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

export function createTables(past = createPast()) {
  const tables = new Map<string, Table<Fields>>();
  const listeners = new Set<(change: RowChange) => void>();

  return {
    named: (name: string) => tables.get(name),
    onChange: (listener: (change: RowChange) => void) => listeners.add(listener),
    /** All that a user owns, by the names of the tables. */
    rowsOf: (userId: string) =>
      Object.fromEntries([...tables].map(([name, table]) => [name, table.rows(ownedBy(userId, table))])),
    removeRowsOf(userId: string) {
      for (const table of tables.values()) table.remove(ownedBy(userId, table));
    },
    add<Row extends Fields>(definition: TableDefinition<Row>): Table<Row> {
      const table = createTable(definition, past, (type, row, old) => {
        for (const listener of listeners) listener({ table, type, row, old });
      });
      tables.set(definition.name, table);
      return table;
    },
  };
}

function createTable<Row extends Fields>(
  definition: TableDefinition<Row>,
  past: Past,
  announce: (type: RowChange['type'], row: Fields, old: Fields) => void,
): Table<Row> {
  const { name, newRow, unique = [['id']] } = definition;
  const columns: Fields = newRow();
  const kept = past.remember<Row[]>([]);

  /** The values that are taken, for each group of columns in which they stand only once. */
  const indexes = unique
    .filter((group) => group.every((column) => column in columns))
    .map((group) => ({
      group,
      taken: new Set<string>(),
      valuesOf: (row: Row) => JSON.stringify(group.map((column) => row[column])),
    }));

  const refuseTaken = (row: Row, old?: Row) => {
    for (const { group, taken, valuesOf } of indexes) {
      const values = valuesOf(row);
      if (!taken.has(values) || (old && valuesOf(old) === values)) continue;
      throw new ServiceError(409, '23505', `${name} already has a row with this ${group.join(', ')}`);
    }
  };
  const reindex = (old: Row | null, row: Row | null) => {
    for (const { taken, valuesOf } of indexes) {
      if (old) taken.delete(valuesOf(old));
      if (row) taken.add(valuesOf(row));
    }
  };

  const check: (values: Fields) => asserts values is Partial<Row> & Fields = (values) => {
    for (const [column, value] of Object.entries(values)) {
      if (!(column in columns)) {
        throw new ServiceError(400, 'PGRST204', `Could not find the '${column}' column of '${name}'`);
      }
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
    rows: (where = () => true) => kept.read().filter(where),
    find: (where) => kept.read().find(where),
    insert(values) {
      const row = { ...newRow(), ...values };
      refuseTaken(row);
      reindex(null, row);
      kept.change((rows) => [...rows, row]);
      announce('INSERT', row, {});
      return row;
    },
    update(where, changes) {
      const found = kept.present().filter(where);
      const changed = new Map(found.map((old) => [old, { ...old, ...changes }]));
      for (const [old, row] of changed) refuseTaken(row, old);
      for (const [old, row] of changed) reindex(old, row);
      kept.change((rows) => rows.map((row) => changed.get(row) ?? row));
      for (const [old, row] of changed) announce('UPDATE', row, old);
      return [...changed.values()];
    },
    remove(where) {
      const removed = new Set(kept.present().filter(where));
      kept.change((rows) => rows.filter((row) => !removed.has(row)));
      for (const row of removed) {
        reindex(row, null);
        announce('DELETE', {}, row);
      }
      return [...removed];
    },
    read(input) {
      const values = Object.fromEntries(
        Object.entries(readFields(input)).map(([column, value]) => [column, columnValue(column, value)]),
      );
      check(values);
      return values;
    },
  };
}

/** Times are kept in one form, whichever the client writes. */
export const columnValue = (column: string, value: unknown) =>
  column.endsWith('_at') && typeof value === 'string' ? (databaseTime(value) ?? value) : value;
