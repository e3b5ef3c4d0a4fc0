/*
 * Tests the session storage and the slices below it against a secure store kept in a map, which
 * can be made to refuse writes or to fail as if missing. Tests that call `readSlices` or
 * `writeSlices` directly go past the memory cache of `secureSessionStorage`, and so see what a
 * restarted app would find.
 */
import { keyValueStore } from '../device/storage/keyValueStore';
import { secureSessionStorage } from './secureSessionStorage';
import { cutIntoSlices, readSlices, writeSlices } from './secureSlices';

const mockSecure = new Map<string, string>();
let mockIsFull = false;
/** How many more entries can be written before the store fails. */
let mockRoom = Infinity;
let mockIsMissing = false;
jest.mock('../device/storage/secureStore', () => ({
  secureStore: {
    isAvailable: () => undefined,
    getItem: async (key: string) => {
      if (mockIsMissing) throw new Error('No such module');
      return mockSecure.get(key) ?? null;
    },
    setItem: async (key: string, value: string) => {
      // With a room of 2, two writes succeed and the third throws.
      if (mockIsFull || mockRoom-- <= 0) throw new Error('Could not encrypt');
      mockSecure.set(key, value);
    },
    deleteItem: async (key: string) => void mockSecure.delete(key),
  },
}));

beforeEach(() => {
  // The memory cache isn't emptied here, so the tests use different keys.
  mockSecure.clear();
  mockIsFull = false;
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

// Slices are bounded by bytes as well as by 1800 units. The Hindi letter takes three bytes in
// UTF-8, so 682 of them make 2046 bytes, and 1400 are cut into 682, 682 and 36.
test.each([
  ['', []],
  ['a'.repeat(1800), [1800]],
  ['a'.repeat(4000), [1800, 1800, 400]],
  // The emoji has two UTF-16 units, and the first of them would be the 1800th.
  [`${'a'.repeat(1799)}😀${'b'.repeat(1799)}`, [1799, 1800, 1]],
  ['क'.repeat(1400), [682, 682, 36]],
])('cuts a text into slices that end between characters', async (value, lengths) => {
  expect(cutIntoSlices(value).map((slice) => slice.length)).toEqual(lengths);
  // The longer value leaves five slices to clean up. The size check below fails if any remain: it
  // allows the new slices and one further entry.
  await writeSlices('a', 'x'.repeat(9000));
  await writeSlices('a', value);
  expect(await readSlices('a')).toBe(value);
  expect(mockSecure.size).toBe(lengths.length + 1);
});

test('a session survives a restart in the secure store, and a damaged one counts as none', async () => {
  await secureSessionStorage.setItem('new', 'session'.repeat(400));
  expect(await readSlices('new')).toBe('session'.repeat(400));

  await writeSlices('damaged', 'session'.repeat(400));
  mockSecure.delete('damaged_chunk_1');
  expect(await secureSessionStorage.getItem('damaged')).toBeNull();
});

// The third value has 4500 characters, so three slices and one further entry. Failing after 0 to 3
// writes covers each point before the last entry is stored.
test.each([0, 1, 2, 3])(
  'if the app ends after writing %i entries of a session, the last session is still there',
  async (written) => {
    await writeSlices('cut', 'first'.repeat(900));
    await writeSlices('cut', 'second'.repeat(900));
    mockRoom = written;
    await expect(writeSlices('cut', 'third'.repeat(900))).rejects.toThrow();
    mockRoom = Infinity;
    expect(await readSlices('cut')).toBe('second'.repeat(900));
    await writeSlices('cut', 'third'.repeat(900));
    expect(await readSlices('cut')).toBe('third'.repeat(900));
  },
);

test('a session that is being written is read whole', async () => {
  // Neither write is awaited before the read. `setItem` caches its value before it queues the slow
  // write, so the read already gets the second one.
  const writes = ['first'.repeat(900), 'second'.repeat(500)].map((value) =>
    secureSessionStorage.setItem('busy', value),
  );
  expect(await secureSessionStorage.getItem('busy')).toBe('second'.repeat(500));
  await Promise.all(writes);
  expect(await readSlices('busy')).toBe('second'.repeat(500));
});

test('an older unencrypted copy moves to the secure store, and stays when that fails', async () => {
  for (const key of ['moved', 'kept']) await keyValueStore.setItem(key, 'old session');
  expect(await secureSessionStorage.getItem('moved')).toBe('old session');
  // Only now does the store refuse writes, so 'moved' was transferred and 'kept' can't be.
  mockIsFull = true;
  expect(await secureSessionStorage.getItem('kept')).toBe('old session');

  expect(await readSlices('moved')).toBe('old session');
  expect(await keyValueStore.getItem('moved')).toBeNull();
  expect(await keyValueStore.getItem('kept')).toBe('old session');
});

test('a session that the secure store refuses lasts until the app ends, and is never stored unencrypted', async () => {
  mockIsFull = true;
  await secureSessionStorage.setItem('refused', 'session');
  expect(await secureSessionStorage.getItem('refused')).toBe('session');
  expect(await keyValueStore.getItem('refused')).toBeNull();

  // Removal caches null, which also hides whatever the stores hold.
  await secureSessionStorage.removeItem('refused');
  expect(await secureSessionStorage.getItem('refused')).toBeNull();
});

test('without a secure store, older unencrypted copies are read, and new sessions last until the app ends', async () => {
  mockIsMissing = true;
  // The result of the probe for a secure store is kept as long as the module lives, so this case
  // needs fresh modules. Both are loaded in here to share one key-value store.
  await jest.isolateModulesAsync(async () => {
    const { keyValueStore: plain }: typeof import('../device/storage/keyValueStore') =
      require('../device/storage/keyValueStore');
    const { secureSessionStorage: storage }: typeof import('./secureSessionStorage') =
      require('./secureSessionStorage');
    await plain.setItem('session', 'old');
    expect(await storage.getItem('session')).toBe('old');
    await storage.setItem('session', 'new');
    expect(await storage.getItem('session')).toBe('new');
    // The new session never reached the unencrypted store.
    expect(await plain.getItem('session')).toBe('old');
  });
  // `beforeEach` doesn't reset this flag.
  mockIsMissing = false;
});
