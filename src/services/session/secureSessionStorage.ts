import type { SupportedStorage } from '@supabase/supabase-js';
import { keyValueStore } from '../device/storage/keyValueStore';
import { createTaskQueue } from '../taskQueue';
import { probeSecureStore, readSlices, removeSlices, writeSlices } from './secureSlices';

/** The secure store is slow. On a device without one, new tokens are only here: they are never stored unencrypted. */
const cached = new Map<string, string | null>();

/** Stores the sessions of the Supabase clients on a phone. Its methods never throw. */
export const secureSessionStorage: SupportedStorage = {
  getItem: async (key) => cached.get(key) ?? (await runInOrder('getItem', () => load(key))) ?? null,

  async setItem(key, value) {
    cached.set(key, value);
    await runInOrder('setItem', () => save(key, value));
  },

  async removeItem(key) {
    cached.set(key, null);
    await runInOrder('removeItem', () => erase(key));
  },
};

const enqueue = createTaskQueue();

/** A long value is stored in slices, which two simultaneous writes would mix. */
const runInOrder = <Result>(name: string, step: () => Promise<Result>) =>
  enqueue(step).catch((error) => {
    console.warn(`[SupabaseStorage] ${name} failed:`, error);
    return null;
  });

async function load(key: string) {
  if (!cached.has(key)) {
    const stored = await read(key);
    // A value that was written in the meantime is newer.
    if (!cached.has(key)) cached.set(key, stored);
  }
  return cached.get(key);
}

async function read(key: string) {
  const isSecure = await isSecureStoreAvailable();
  const secured = isSecure ? await readSlices(key) : undefined;
  if (secured !== undefined) return secured;

  const unencryptedCopy = await keyValueStore.getItem(key);
  if (unencryptedCopy !== null && isSecure)
    await moveToSecureStore(key, unencryptedCopy).catch(warnOfUnencryptedCopy);
  return unencryptedCopy;
}

async function save(key: string, value: string) {
  if (await isSecureStoreAvailable()) await moveToSecureStore(key, value);
}

/** Stores the value securely, and then deletes the unencrypted copy of older app versions. */
async function moveToSecureStore(key: string, value: string) {
  await writeSlices(key, value);
  await keyValueStore.removeItem(key);
}

const warnOfUnencryptedCopy = (error: unknown) =>
  console.warn('[SupabaseStorage] An older copy could not be moved to the secure store:', error);

async function erase(key: string) {
  await keyValueStore.removeItem(key).catch(() => {});
  if (await isSecureStoreAvailable()) await removeSlices(key);
}

let availability: Promise<boolean> | undefined;

function isSecureStoreAvailable() {
  availability ??= probeSecureStore((error) =>
    console.warn('[SupabaseStorage] No secure store: the session ends with this run.', error),
  );
  return availability;
}
