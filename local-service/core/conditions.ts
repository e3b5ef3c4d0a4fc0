// Reads the filters in requests to Supabase's table API, such as `?status=eq.open` or `?or=(a.eq.1,b.is.null)`.

import type { Fields } from './read';
import { ServiceError } from './ServiceError';
import { columnValue } from './tables';

export type Condition = (row: Fields) => boolean;

const unreadable = (text: string) => new ServiceError(400, 'PGRST100', `failed to parse filter (${text})`);

/** Even times are compared as text, because they all have the same format. */
const compare = (value: unknown, operand: string) => {
  if (typeof value === 'number') return value - Number(operand);
  const text = String(value);
  return text < operand ? -1 : text > operand ? 1 : 0;
};

/**
 * Compares a value with an SQL pattern: `%` or `*` is any text, and `_` is any character. After `\`, these are ordinary
 * characters.
 */
const matchesPattern = (value: unknown, pattern: string, flags: string) => {
  const source = pattern.replace(/\\(.)|[%*]|_|[^\w\s]/gsu, (part, escaped?: string) => {
    if (part === '%' || part === '*') return '[^]*';
    if (part === '_') return '[^]';
    // Written as code points, such as `\u{2e}`, other special characters lose their meaning.
    return `\\u{${(escaped ?? part).codePointAt(0)?.toString(16)}}`;
  });
  return new RegExp(`^${source}$`, `u${flags}`).test(String(value));
};

/** What the operator `is` can compare with, as in `is.null`. */
const isOperands: Record<string, (value: unknown) => boolean> = {
  null: (value) => value === null,
  not_null: (value) => value !== null,
  true: (value) => value === true,
  false: (value) => value === false,
};

const operators: Record<string, (value: unknown, operand: string) => boolean> = {
  eq: (value, operand) => compare(value, operand) === 0,
  neq: (value, operand) => compare(value, operand) !== 0,
  gt: (value, operand) => compare(value, operand) > 0,
  gte: (value, operand) => compare(value, operand) >= 0,
  lt: (value, operand) => compare(value, operand) < 0,
  lte: (value, operand) => compare(value, operand) <= 0,
  like: (value, operand) => matchesPattern(value, operand, ''),
  ilike: (value, operand) => matchesPattern(value, operand, 'i'),
};

/** Reads a filter such as `eq.5` for a column. */
export function readCondition(column: string, filter: string): Condition {
  const [, not, name = '', operand = ''] = /^(not\.)?(\w+)\.(.*)$/s.exec(filter) ?? [];
  if (not) {
    const condition = readCondition(column, filter.slice(not.length));
    // As in SQL, a missing value matches neither `eq.5` nor `not.eq.5`. Only filters with `is` can match it.
    return (row) => (name === 'is' || row[column] !== null) && !condition(row);
  }
  if (name === 'is') {
    const test = isOperands[operand.toLowerCase()];
    if (!test) throw unreadable(filter);
    return (row) => test(row[column] ?? null);
  }
  // For example: `in.(open,closed)`.
  if (name === 'in') {
    const operands = new Set(splitList(operand.slice(1, -1)).map((item) => operandOf(column, item)));
    return (row) => row[column] !== null && operands.has(String(row[column]));
  }
  const test = operators[name];
  if (!test) throw unreadable(filter);
  const comparedWith = operandOf(column, operand);
  return (row) => row[column] !== null && test(row[column], comparedWith);
}

/** Converts times to the stored format. */
const operandOf = (column: string, text: string) => String(columnValue(column, text));

/** Reads a group of filters, such as `(a.eq.1,and(b.lt.2,c.is.null))`. Throws if it contains an unknown column. */
export function readGroup(
  joinedBy: 'and' | 'or',
  list: string,
  requireColumn: (name: string) => void,
): Condition {
  const conditions = splitList(list.slice(1, -1), { keepsQuotes: true }).map((item): Condition => {
    const [, notGroup, group, members = ''] = /^(not\.)?(and|or)(\(.*\))$/s.exec(item) ?? [];
    if (group === 'and' || group === 'or') {
      const condition = readGroup(group, members, requireColumn);
      return notGroup ? (row) => !condition(row) : condition;
    }
    // For example: `status.not.eq.open`.
    const [, column, operator, value = ''] = /^(\w+)\.((?:not\.)?\w+)\.(.*)$/s.exec(item) ?? [];
    if (!column) throw unreadable(item);
    requireColumn(column);
    return readCondition(column, `${operator}.${unquote(value)}`);
  });
  return (row) =>
    joinedBy === 'and' ? conditions.every((test) => test(row)) : conditions.some((test) => test(row));
}

/**
 * Splits the text at the commas outside of quotes and brackets: `a,"b,c",(d,e)` has three items. With `keepsQuotes`, an
 * item can be split again.
 */
export function splitList(text: string, { keepsQuotes = false } = {}): string[] {
  const items: string[] = [];
  let item = '';
  let depth = 0;
  for (const [part] of text.matchAll(/"(?:\\.|[^"\\])*"|./gs)) {
    if (part === '(') depth++;
    if (part === ')') depth--;
    if (part === ',' && depth === 0) {
      items.push(item);
      item = '';
    } else {
      item += part;
    }
  }
  if (item || items.length > 0) items.push(item);
  return keepsQuotes ? items : items.map(unquote);
}

const unquote = (text: string) => (/^".*"$/s.test(text) ? text.slice(1, -1).replace(/\\(.)/gs, '$1') : text);
