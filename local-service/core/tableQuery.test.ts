/*
 * Runs queries built by the real Supabase client against in-memory tables and checks which rows
 * come back. A case builds a query, the client turns it into a URL, and the replaced `fetch` hands
 * the URL's parameters to `readTableQuery`, whose result filters, sorts, cuts and shapes the rows.
 * The cases share the rows inserted below and only read them, so their order doesn't matter, but a
 * changed row can alter several expected results.
 */
import { createClient } from '@supabase/supabase-js';
import { readTableQuery } from './tableQuery';
import { createTables } from './tables';

const tables = createTables();
const notes = tables.add({
  name: 'notes',
  owner: 'user_id',
  isPublic: (row) => row.is_public,
  // `folder` defaults to null, so it accepts the text of row b while the other rows keep null. The
  // cases about missing values need both.
  newRow: () => ({
    id: '',
    user_id: 'me',
    title: '',
    is_public: false,
    stars: 0,
    updated_at: '',
    folder: null as unknown,
  }),
});
/**
 * This one reference serves both directions: a note finds many tags, a tag finds one note.
 */
const tags = tables.add({
  name: 'tags',
  owner: 'user_id',
  references: [{ column: 'note_id', table: 'notes' }],
  newRow: () => ({ id: '', user_id: 'me', note_id: '', label: '' }),
});

/**
 * `readColumns` brings `updated_at` into the stored format, which `insert` alone wouldn't do.
 */
const add = (id: string, title: string, updated_at: string, values = {}) =>
  notes.insert({ id, title, ...notes.readColumns({ updated_at, ...values }) });
add('a', 'Tide tables', '2026-01-01T10:00:00.000200Z', { stars: 2 });
add('b', 'Harbour, at 100%', '2026-01-01T10:00:00.0001+00:00', { stars: 10, folder: 'f' });
// 11:00 at +01:00 is 10:00 UTC, so this equals the time of row a, and row b is 100 microseconds
// earlier.
add('c', 'Nets_and ropes', '2026-01-01T11:00:00.0002+01:00');
add('d', 'Shared chart', '2026-01-03T10:00:00Z', { user_id: 'somebody', is_public: true });
tags.insert({ id: '1', note_id: 'a', label: 'sea' });
tags.insert({ id: '2', note_id: 'b', label: 'land' });
tags.insert({ id: '3', note_id: 'c', label: 'sea', user_id: 'somebody' });

/** The real Supabase client creates the queries. Only the network is replaced. */
const supabase = createClient('http://local', 'key', {
  global: {
    fetch: async (address) => {
      const url = new URL(String(address));
      const table = url.pathname.endsWith('tags') ? tags : notes;
      const query = readTableQuery(tables, table, url.searchParams, 'me');
      const found = query.sort(table.rows((row) => query.matches(row)));
      // The columns are picked last, because a query may sort by `updated_at` but select only
      // `id`.
      return Response.json(found.slice(query.offset, query.offset + query.limit).map(query.show));
    },
  },
});
const from = (select = 'id') => supabase.from('notes').select(select);

// The last text joins the ids in the order received. Without `order`, that is the order of
// insertion.
test.each([
  ['eq', () => from().eq('stars', 10), 'b'],
  ['neq', () => from().neq('stars', 0), 'ab'],
  ['numbers compared as numbers', () => from().gt('stars', 2), 'b'],
  ['lte', () => from().lte('stars', 2), 'acd'],
  ['in', () => from().in('title', ['Tide tables', 'Harbour, at 100%']), 'ab'],
  ['is', () => from().is('folder', null), 'acd'],
  ['not', () => from().not('folder', 'is', null), 'b'],
  ['neq of a missing value, as in SQL', () => from().neq('folder', 'x'), 'b'],
  ['ilike', () => from().ilike('title', 'TIDE%'), 'a'],
  ['an escaped percent sign', () => from().ilike('title', '%\\%%'), 'b'],
  ['an escaped underscore', () => from().ilike('title', '%s\\_a%'), 'c'],
  ['or of quoted texts', () => from().or('title.eq."Harbour, at 100%",stars.eq.2'), 'ab'],
  ['times in any form, to the microsecond', () => from().eq('updated_at', '2026-01-01T10:00:00.0002Z'), 'ac'],
  [
    'a page after a cursor',
    () => {
      // Row b is earlier, and row a has the same time but a smaller id than c. Row c itself and
      // the later d are left out.
      const last = '2026-01-01T10:00:00.000200+00:00';
      return from()
        .or(`updated_at.lt.${last},and(updated_at.eq.${last},id.lt.c)`)
        .order('updated_at', { ascending: false })
        .order('id', { ascending: false });
    },
    'ab',
  ],
  ['a range', () => from().order('id', { ascending: false }).range(1, 2), 'cb'],
  ['missing values first', () => from().order('folder', { nullsFirst: true }).order('id').limit(2), 'ac'],
  ['rows that have related ones', () => from('id,tags!inner(label)').eq('tags.label', 'sea'), 'a'],
  ['whether there are related rows', () => from('id,tags(label)').not('tags', 'is', null), 'ab'],
])('%s', async (_name, ask, expected) => {
  const { data, error } = await ask().returns<{ id: string }[]>();
  expect(error).toBeNull();
  expect(data?.map(({ id }) => id).join('')).toBe(expected);
});

test('a row includes its related rows, but never those of another user', async () => {
  const { data } = await from('id,tags(label)').in('id', ['b', 'c']);
  expect(data).toEqual([
    { id: 'b', tags: [{ label: 'land' }] },
    { id: 'c', tags: [] },
  ]);
  // From a tag, the relation leads to a single note, so `note` is an object and not a list.
  const tag = await supabase.from('tags').select('label,note:notes(title)').eq('id', '1');
  expect(tag.data).toEqual([{ label: 'sea', note: { title: 'Tide tables' } }]);
});

test('an unknown column is an error, not an empty result', () => {
  expect(() => readTableQuery(tables, notes, new URLSearchParams('colour=eq.red'), 'me')).toThrow(
    'notes.colour',
  );
  expect(() => readTableQuery(tables, notes, new URLSearchParams('select=id,colour'), 'me')).toThrow(
    'notes.colour',
  );
});
