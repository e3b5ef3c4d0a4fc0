/*
 * Checks what is shown when the service still sends old data shortly after a change. `noteWrite`
 * remembers a step from one value to the next, and `newest` applies the remembered steps to a
 * loaded value. The steps are kept in maps that outlast a single test, so separate keys keep the
 * tests apart, and Jest's fake clock decides when a step is too old.
 */
import { newest, noteWrite } from './recentWrites';
import { STALE_FOR_MS, writeMemory } from './writeMemory';

/** Each test has its own query key. */
let key: string[] = [];
const step = (id: string, title: string) => ({ id, title });

beforeEach(() => {
  jest.useFakeTimers();
  key = [expect.getState().currentTestName ?? ''];
});
afterEach(() => jest.useRealTimers());

const [one, two, three] = [step('1', 'One'), step('2', 'Two'), step('3', 'Three')];

// A row gives the states of the app's value in order, then what the service sends, then what must
// be shown. For the deleted item, [1, 2] became [1] and the service sends [3, 1, 2]: 2 goes, but 3
// stays because the app's list never had it. The made item 2 goes to index 0, its place in the
// app's list, which gives [2, 3, 1].
test.each<[string, unknown[], unknown, unknown]>([
  [
    'the value from before a change is outdated',
    [{ name: 'A' }, { name: 'B' }],
    { name: 'A' },
    { name: 'B' },
  ],
  ['the value from before an earlier change is outdated, too', [['A'], ['B'], ['C']], ['A'], ['C']],
  [
    'any other value is somebody’s newer change',
    [{ name: 'A' }, { name: 'B' }],
    { name: 'X' },
    { name: 'X' },
  ],
  [
    'each field is compared on its own',
    [
      { name: 'A', icon: 'x' },
      { name: 'B', icon: 'x' },
    ],
    { name: 'A', icon: 'y' },
    { name: 'B', icon: 'y' },
  ],
  [
    'a field that was cleared stays cleared',
    [{ name: 'A', note: 'n' }, { name: 'A' }],
    { name: 'A', note: 'n' },
    { name: 'A' },
  ],
  [
    'an item that was renamed',
    [
      [one, two],
      [one, step('2', 'Zwei')],
    ],
    [one, two],
    [one, step('2', 'Zwei')],
  ],
  [
    'an item that was deleted, beside a new one of somebody else',
    [[one, two], [one]],
    [three, one, two],
    [three, one],
  ],
  [
    'an item that was made, beside a new one of somebody else',
    [[one], [two, one]],
    [three, one],
    [two, three, one],
  ],
  [
    'an order that was changed',
    [
      [one, two],
      [two, one],
    ],
    [one, two],
    [two, one],
  ],
  [
    'a list in pages',
    [{ pages: [{ items: [one] }, { items: [two] }] }, { pages: [{ items: [three, one] }, { items: [] }] }],
    { pages: [{ items: [one] }, { items: [two] }] },
    { pages: [{ items: [three, one] }, { items: [] }] },
  ],
  [
    'a list that was cut back to its first page, and is longer again',
    [
      { pages: [{ items: [one] }, { items: [two] }], pageParams: [0, 1] },
      { pages: [{ items: [one] }], pageParams: [0] },
    ],
    { pages: [{ items: [one] }, { items: [two] }], pageParams: [0, 1] },
    { pages: [{ items: [one] }, { items: [two] }], pageParams: [0, 1] },
  ],
  [
    'a list in which two have the same name',
    [
      [
        { name: 'A', hex: '1' },
        { name: 'A', hex: '2' },
      ],
      [
        { name: 'A', hex: '1' },
        { name: 'A', hex: '3' },
      ],
    ],
    [
      { name: 'A', hex: '1' },
      { name: 'A', hex: '2' },
    ],
    [
      { name: 'A', hex: '1' },
      { name: 'A', hex: '3' },
    ],
  ],
  [
    'a list without ids that grew',
    [[{ ref: 'A' }], [{ ref: 'A' }, { ref: 'B' }]],
    [{ ref: 'A' }],
    [{ ref: 'A' }, { ref: 'B' }],
  ],
  [
    'a list without ids that lost its first item',
    [[{ ref: 'A' }, { ref: 'B' }], [{ ref: 'B' }]],
    [{ ref: 'A' }, { ref: 'B' }],
    [{ ref: 'B' }],
  ],
  ['a record that was deleted', [{ id: '1' }, null], { id: '1' }, null],
])('%s', (_what, states, read, shown) => {
  for (const [at, state] of states.entries()) if (at > 0) noteWrite(key, states[at - 1], state);
  expect(newest(key, read)).toEqual(shown);
  // Once the service has caught up, the same writes must change nothing, for example not add a new
  // item twice.
  expect(newest(key, states.at(-1))).toEqual(states.at(-1));
  jest.advanceTimersByTime(STALE_FOR_MS);
  expect(newest(key, read)).toEqual(read);
});

test('a change that the service has refused isn’t applied', () => {
  const before = { name: 'A' };
  noteWrite(key, before, { name: 'B' });
  // This must be the very object `before`, since a rollback is recognized by identity. An equal
  // copy would be noted as a second change, from B to A, and would turn the loaded B into A.
  noteWrite(key, { name: 'B' }, before);
  expect(newest(key, { name: 'B' })).toEqual({ name: 'B' });
});

test('a clock that is set back doesn’t keep a change recent for longer', () => {
  noteWrite(key, { name: 'A' }, { name: 'B' });
  // The write now lies an hour in the future, and must count as old.
  jest.setSystemTime(Date.now() - 3_600_000);
  expect(newest(key, { name: 'A' })).toEqual({ name: 'A' });
});

test('the next page gets recent and short changes, but no messages of a chat', () => {
  const messages = [{ id: '1', content: 'x'.repeat(20_000) }];
  noteWrite(key, { title: 'Older' }, { title: 'Old' });
  // One more millisecond, after the next two writes, makes the first write exactly `STALE_FOR_MS`
  // old, which is too old. The same wait drops what earlier tests left under other keys.
  jest.advanceTimersByTime(STALE_FOR_MS - 1);
  noteWrite(key, { title: 'Old' }, { title: 'New' });
  // With 20,000 characters of content, this write is too long to be exported.
  noteWrite(key, { messages: [] }, { messages });
  jest.advanceTimersByTime(1);
  const change = { before: { title: 'Old' }, after: { title: 'New' }, at: expect.any(Number) };
  expect(writeMemory.recentWrites?.exportRecent()).toMatchObject({
    writes: [[expect.any(String), [change]]],
  });
});
