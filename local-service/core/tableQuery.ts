// Reads the parameters of a request to Supabase's table API. `?select=title,messages(content)` asks for each row's
// title, and for the texts of its related rows in the embedded table "messages".

import { type Condition, readCondition, readGroup, splitList } from './conditions';
import type { Fields } from './read';
import { ServiceError } from './ServiceError';
import type { Table, Tables } from './tables';

/** The caller has to check `mayRead` for the rows. For those of embedded tables, `show` does so itself. */
export type TableQuery = {
  matches: Condition;
  show: (row: Fields) => Fields;
  sort: (rows: Fields[]) => Fields[];
  offset: number;
  limit: number;
};

export const mayRead = ({ definition }: Table<Fields>, row: Fields, userId: string | undefined) =>
  row[definition.owner] === userId || !!definition.isPublic?.(row, userId);

export function readTableQuery(
  tables: Tables,
  table: Table<Fields>,
  parameters: URLSearchParams,
  userId: string | undefined,
): TableQuery {
  const columns = table.definition.newRow();
  const { name } = table.definition;
  const requireColumn = (column: string) => {
    if (!(column in columns)) throw new ServiceError(400, '42703', `column ${name}.${column} does not exist`);
  };

  const selectedParts: ((row: Fields) => Fields)[] = [];
  const conditions: Condition[] = [];
  const embedded = new Map<string, (row: Fields) => Fields[]>();

  // An item such as `messages(content)` contains another list, which is split later.
  for (const item of splitList(parameters.get('select') ?? '*', { keepsQuotes: true })) {
    // An embedded table, as `alias:table!hint(columns)`: "author:profiles!inner(name)" adds the names from the related
    // rows of "profiles", as "author". The hint "inner" leaves out rows without related ones.
    const [, alias, embeddedName = '', hints = '', select = ''] =
      /^(?:(\w+):)?(\w+)((?:!\w+)*)\((.*)\)$/s.exec(item.trim()) ?? [];
    if (!embeddedName) {
      const column = item.trim();
      if (column === '*') selectedParts.push((row) => row);
      else {
        requireColumn(column);
        selectedParts.push((row) => ({ [column]: row[column] }));
      }
      continue;
    }
    const relation = findRelation(tables, table, embeddedName);
    // A parameter such as "messages.role=eq.user" belongs to the embedded table.
    const embeddedParameters = new URLSearchParams({ select });
    for (const [key, value] of parameters) {
      if (key.startsWith(`${embeddedName}.`))
        embeddedParameters.append(key.slice(embeddedName.length + 1), value);
    }
    const query = readTableQuery(tables, relation.table, embeddedParameters, userId);
    const related = (row: Fields) =>
      relation.table.rows(
        (candidate) =>
          relation.joins(row, candidate) &&
          mayRead(relation.table, candidate, userId) &&
          query.matches(candidate),
      );
    embedded.set(embeddedName, related);
    if (hints.split('!').includes('inner')) conditions.push((row) => related(row).length > 0);
    selectedParts.push((row) => {
      const rows = query.sort(related(row)).map(query.show);
      return { [alias ?? embeddedName]: relation.isSingle ? (rows[0] ?? null) : rows };
    });
  }

  for (const [key, value] of parameters) {
    const relatedRows = embedded.get(key);
    const isForEmbeddedTable = key.includes('.');
    if (relatedRows) {
      // A filter for the embedded table itself: "messages=not.is.null" or "messages=is.null".
      const wantsRelatedRows = /^not\.is\.null$|^is\.not_null$/i.test(value);
      conditions.push((row) =>
        wantsRelatedRows ? relatedRows(row).length > 0 : relatedRows(row).length === 0,
      );
    } else if (key === 'or' || key === 'and') {
      conditions.push(readGroup(key, value, requireColumn));
    } else if (!NOT_FILTERS.has(key) && !isForEmbeddedTable) {
      requireColumn(key);
      conditions.push(readCondition(key, value));
    }
  }

  return {
    matches: (row) => conditions.every((test) => test(row)),
    show: (row) => Object.assign({}, ...selectedParts.map((part) => part(row))),
    sort: readOrder(parameters.get('order') ?? '', requireColumn),
    offset: Number(parameters.get('offset') ?? 0),
    limit: Number(parameters.get('limit') ?? Number.POSITIVE_INFINITY),
  };
}

const NOT_FILTERS = new Set(['select', 'order', 'limit', 'offset', 'columns', 'on_conflict']);

/**
 * Reads an order such as "updated_at.desc,title.asc.nullsfirst". By default, missing values come last, or first if the
 * order is descending.
 */
function readOrder(text: string, requireColumn: (name: string) => void) {
  const keys = splitList(text).map((item) => {
    const [column = '', ...options] = item.split('.');
    requireColumn(column);
    const direction = options.includes('desc') ? -1 : 1;
    const nullsFirst = options.includes('nullsfirst') || (direction === -1 && !options.includes('nullslast'));
    return { column, direction, nullOrder: nullsFirst ? -1 : 1 };
  });
  return (rows: Fields[]) =>
    keys.length === 0
      ? rows
      : [...rows].sort((a, b) => {
          for (const { column, direction, nullOrder } of keys) {
            const [left, right] = [a[column], b[column]];
            if (left === right) continue;
            if (left === null || right === null) return left === null ? nullOrder : -nullOrder;
            if (typeof left === 'number' && typeof right === 'number') return (left - right) * direction;
            return (String(left) < String(right) ? -1 : 1) * direction;
          }
          return 0;
        });
}

/** Two tables are related if a column of one contains the `id` of the other. */
function findRelation(tables: Tables, table: Table<Fields>, otherName: string) {
  const other = tables.findTable(otherName);
  const columnTo = (from: Table<Fields> | undefined, target: string) =>
    from?.definition.references?.find((reference) => reference.table === target)?.column;

  const outward = columnTo(table, otherName);
  const inward = columnTo(other, table.definition.name);
  if (other && outward) {
    const joins = (row: Fields, candidate: Fields) => candidate.id === row[outward];
    return { table: other, isSingle: true, joins };
  }
  if (other && inward) {
    const joins = (row: Fields, candidate: Fields) => candidate[inward] === row.id;
    return { table: other, isSingle: false, joins };
  }
  throw new ServiceError(
    400,
    'PGRST200',
    `Could not find a relationship between '${table.definition.name}' and '${otherName}'`,
  );
}
