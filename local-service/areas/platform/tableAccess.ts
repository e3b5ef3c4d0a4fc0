// Simulates Supabase's table API. Users read their own rows and public ones, and write only their own, with the filters
// that the Supabase client sends.

import type { FastifyReply, FastifyRequest } from 'fastify';
import { type Fields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { mayRead, readTableQuery, type TableQuery } from '../../core/tableQuery';
import type { Table, Tables } from '../../core/tables';

type TableRoute = { Params: { table: string } };

const tableAccess: Area = (app, { tables, senders }) => {
  const readRequest = async (request: FastifyRequest<TableRoute>) => {
    // Finds a session without requiring one: signed-out callers can still read public rows, with
    // userId undefined.
    const session = await senders.findSession(request);
    const userId = session?.account.id;
    const table = tables.findTable(request.params.table);
    if (!table) throw new ServiceError(404, 'PGRST205', `Could not find the table '${request.params.table}'`);
    // request.url holds only the path and query, and URL needs a base to parse it. The host has no
    // effect.
    const parameters = new URL(request.url, 'http://local').searchParams;
    const query = readTableQuery(tables, table, parameters, userId);
    return { userId, table, parameters, query };
  };

  app.get<TableRoute>('/backend/:region/rest/v1/:table', async (request, reply) => {
    const { userId, table, query } = await readRequest(request);
    const found = query.sort(table.rows((row) => mayRead(table, row, userId) && query.matches(row)));
    const shown = found.slice(query.offset, query.offset + query.limit);
    const range = shown.length > 0 ? `${query.offset}-${query.offset + shown.length - 1}` : '*';
    reply.header('content-range', `${range}/${prefers(request, 'count=exact') ? found.length : '*'}`);
    return reply.send(present(request, query, shown));
  });

  app.post<TableRoute>('/backend/:region/rest/v1/:table', async (request, reply) => {
    const { userId, table, parameters, query } = await readRequest(request);
    const { owner, unique } = table.definition;
    // The columns that tell whether a row exists already: those the client names, else the table's
    // first unique set, else the id. "a,b" becomes a and b.
    const identifyingColumns = parameters.get('on_conflict')?.split(',') ?? unique?.[0] ?? ['id'];

    const inputs: unknown[] = Array.isArray(request.body) ? request.body : [request.body];
    const written = inputs.flatMap((input): Fields[] => {
      // The user becomes the owner unless the input names one, and readWrittenValues refuses any
      // other user.
      const values: Fields = { [owner]: userId, ...readWrittenValues(tables, table, input, userId) };
      // A column that the input leaves out counts as no match, so such an input is inserted. The
      // owner is compared too, so an upsert can't touch another user's row.
      const isSame = (row: Fields) =>
        row[owner] === userId &&
        identifyingColumns.every((column) => column in values && row[column] === values[column]);
      // An upsert updates an existing row ("merge-duplicates"), or leaves it as it is ("ignore-duplicates").
      if (prefers(request, 'resolution=') && table.find(isSame)) {
        // An ignored row adds nothing to the list, so it is missing from the reply as well.
        return prefers(request, 'resolution=merge') ? table.update(isSame, values) : [];
      }
      return [table.insert(values)];
    });
    return sendWritten(request, reply.code(201), query, written);
  });

  app.patch<TableRoute>('/backend/:region/rest/v1/:table', async (request, reply) => {
    // Goes through readChangeRequest, so that a wrong number of rows is refused before the update.
    const { table, query, isSelected, userId } = await readChangeRequest(request);
    const changes = readWrittenValues(tables, table, request.body, userId);
    return sendWritten(request, reply, query, table.update(isSelected, changes));
  });

  app.delete<TableRoute>('/backend/:region/rest/v1/:table', async (request, reply) => {
    const { table, query, isSelected } = await readChangeRequest(request);
    return sendWritten(request, reply, query, table.remove(isSelected));
  });

  // Shared by PATCH and DELETE. Reading allows public rows, but isSelected demands ownership, so
  // another user's public row is passed over without an error.
  const readChangeRequest = async (request: FastifyRequest<TableRoute>) => {
    const opened = await readRequest(request);
    const { table, userId, query } = opened;
    const isSelected = (row: Fields) => row[table.definition.owner] === userId && query.matches(row);
    // Throws before anything is changed, if the client expects exactly one row, but there are none or several.
    present(request, query, table.rows(isSelected));
    return { ...opened, isSelected };
  };
};

/**
 * Looks for a part of the header, so "resolution=" matches both ways of resolving a duplicate.
 */
const prefers = (request: FastifyRequest, preference: string) =>
  readText(request.headers.prefer).includes(preference);

/**
 * Returns a list, unless the client accepts only a single object. Then one row is returned bare,
 * while none or several give a 406.
 */
function present(request: FastifyRequest, query: TableQuery, rows: Fields[]) {
  const shown = rows.map(query.show);
  if (!request.headers.accept?.includes('vnd.pgrst.object')) return shown;
  if (shown.length === 1) return shown[0];
  const details = `The result contains ${shown.length} rows`;
  throw new ServiceError(406, 'PGRST116', 'Cannot coerce the result to a single JSON object', { details });
}

/**
 * Without a wish for the rows, the body stays empty: an insert keeps its 201, and a change or
 * removal gets 204.
 */
const sendWritten = (request: FastifyRequest, reply: FastifyReply, query: TableQuery, rows: Fields[]) =>
  prefers(request, 'return=representation')
    ? reply.send(present(request, query, rows))
    : reply.code(reply.statusCode === 201 ? 201 : 204).send();

/**
 * Refuses signed-out users, read-only columns, another user as the owner, and references to rows that the user can't
 * see.
 */
function readWrittenValues(
  tables: Tables,
  { readColumns, definition }: Table<Fields>,
  input: unknown,
  userId: string | undefined,
) {
  const { name, owner, readOnly = [], references = [] } = definition;
  const values = readColumns(input);
  // Tests for presence, so even null in a read-only column is refused.
  const refused = readOnly.find((column) => column in values);
  if (refused) throw new ServiceError(403, '42501', `permission denied for column ${refused} of ${name}`);
  // An owner that is left out passes as the user's own. Signed-out users get 401, and a foreign
  // owner gives 403.
  if (!userId || (values[owner] ?? userId) !== userId) {
    throw new ServiceError(
      userId ? 403 : 401,
      '42501',
      `new row violates row-level security policy for table "${name}"`,
    );
  }
  for (const { column, table } of references) {
    const id = values[column];
    const other = tables.findTable(table);
    const isKnown = other?.find((row) => row.id === id && mayRead(other, row, userId));
    // A reference may be null or absent. A row that exists but is hidden from the user gives the
    // same error as one that doesn't exist.
    if (id != null && !isKnown) {
      throw new ServiceError(409, '23503', `${name}.${column} names no row of ${table}`);
    }
  }
  return values;
}

export default tableAccess;
