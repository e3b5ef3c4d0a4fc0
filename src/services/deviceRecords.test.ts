/*
 * Checks, against the device's key-value store, who can read a record, when it expires and what a
 * failed write does. `notes()` returns a new queue and sweep flag at each call, but the stored
 * items are shared, so `note:` keys are removed after each test.
 */
import { keyValueStore } from './device/storage/keyValueStore';
import { deviceRecords } from './deviceRecords';
import { noteSignedInUser } from './session/userChange';

const DAY_MS = 86_400_000;
const notes = () => deviceRecords('note:', { days: 30 });
const keys = async () => (await keyValueStore.getAllKeys()).filter((key) => key.startsWith('note:')).sort();

beforeEach(() => noteSignedInUser('asha'));
afterEach(async () => {
  jest.restoreAllMocks();
  for (const key of await keys()) await keyValueStore.removeItem(key);
});

test('only its owner can read a record, even if it is written after they have signed out', async () => {
  const record = notes().at('1');
  // `record` keeps the owner it got from `at`, so this affects only `others`.
  noteSignedInUser('ben');
  await record.write({ text: 'mine' });
  const others = notes().at('1');
  await others.remove();
  expect([await others.read(), await record.read()]).toEqual([null, { text: 'mine' }]);
  await record.remove();
  expect(await keys()).toEqual([]);
});

test('records of an earlier version are found, and their age counts from now on', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  await keyValueStore.setItem('note:old', '{"text":"old"}');
  await keyValueStore.setItem('note:broken', '{"text":');
  expect([await notes().at('old').read(), await notes().at('broken').read()]).toEqual([
    { text: 'old' },
    null,
  ]);
  // One millisecond over the limit, because a record of exactly 30 days is kept. The first read
  // gave `old` the time 0, while `broken` can't be parsed and so gets no time to expire by.
  now.mockReturnValue(30 * DAY_MS + 1);
  expect([await notes().at('old').read(), await keys()]).toEqual([null, ['note:broken']]);
});

test('a write also deletes outdated records that nobody reads any more', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  await notes().at('forgotten').write({});
  now.mockReturnValue(30 * DAY_MS + 1);
  // Sweeps once more, because `hasSwept` belongs to one `notes()` call.
  const record = notes().at('new');
  await record.write({});
  // `write` doesn't wait for its sweep. These reads share its queue, which gives the sweep its
  // turns before the keys are checked.
  await record.read();
  await record.read();
  expect(await keys()).toEqual(['note:new']);
});

test('reads and writes run in order, and a full device causes no errors', async () => {
  const record = notes().at('1');
  const steps = [record.write({ text: 'first' }), record.write({ text: 'second' }), record.read()];
  expect(await Promise.all(steps)).toEqual([true, true, { text: 'second' }]);

  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Reading still works: the stored record has a time, so `load` needn't write one.
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(new Error('It is full'));
  expect([await record.write({ text: 'third' }), await record.read()]).toEqual([false, { text: 'second' }]);
});
