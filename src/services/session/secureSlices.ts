import { secureStore } from '../device/storage/secureStore';
import { asNumber, asRecord, parseJson } from '../parse';
import { utf8Length } from '../shorten';

/**
 * The secure store takes short values only, so a long one lies there in slices: "<key>_chunk_0" and
 * so on, and how many there are in "<key>_meta". The next value lies beside the last one: the app may end between two
 * slices, and would have neither.
 */
const SLICE_LENGTH = 1800;
const SLICE_BYTES = 2048;
/** The number of the first slice of every other value, which its meta record names. */
const BESIDE = 10_000;

const metaKey = (key: string) => `${key}_meta`;

async function findSlices(key: string) {
  const meta = await secureStore.getItem(metaKey(key));
  if (meta === null) return undefined;
  const { chunks, from } = asRecord(parseJson(meta));
  return keysOfSlices(key, asNumber(chunks) ?? 0, asNumber(from) ?? 0);
}

const keysOfSlices = (key: string, count: number, from: number) =>
  Array.from({ length: count }, (_, index) => `${key}_chunk_${from + index}`);

/** Null when a slice is missing, undefined when nothing lies under the key. */
export async function readSlices(key: string): Promise<string | null | undefined> {
  const keys = await findSlices(key);
  if (keys === undefined) return undefined;
  let value = '';
  for (const sliceKey of keys) {
    const slice = await secureStore.getItem(sliceKey);
    if (slice === null) return null;
    value += slice;
  }
  return value;
}

/** The count is written last, so that it never names slices that aren't there yet. */
export async function writeSlices(key: string, value: string) {
  const old = (await findSlices(key)) ?? [];
  const slices = cutIntoSlices(value);
  const from = old[0] === `${key}_chunk_0` ? BESIDE : 0;
  for (const [index, sliceKey] of keysOfSlices(key, slices.length, from).entries())
    await secureStore.setItem(sliceKey, slices[index] ?? '');
  await secureStore.setItem(metaKey(key), JSON.stringify({ chunks: slices.length, ...(from && { from }) }));
  for (const sliceKey of old) await secureStore.deleteItem(sliceKey);
}

export async function removeSlices(key: string) {
  const keys = await findSlices(key);
  if (keys === undefined) return;
  for (const sliceKey of keys) await secureStore.deleteItem(sliceKey);
  await secureStore.deleteItem(metaKey(key));
}

/** The store keeps text as UTF-8, where a Hindi letter takes three bytes and no character has halves. */
export function cutIntoSlices(value: string): string[] {
  const slices: string[] = [];
  let slice = '';
  let bytes = 0;
  for (const character of value) {
    const size = utf8Length(character);
    if (slice.length + character.length > SLICE_LENGTH || bytes + size > SLICE_BYTES) {
      slices.push(slice);
      slice = '';
      bytes = 0;
    }
    slice += character;
    bytes += size;
  }
  return slice ? [...slices, slice] : slices;
}

/** Whether the store can be used. Where only a read can tell, `onFailure` hears why it can't. */
export async function probeSecureStore(onFailure?: (error: unknown) => void) {
  const known = secureStore.isAvailable();
  if (known !== undefined) return known;
  try {
    await secureStore.getItem('__probe__');
    return true;
  } catch (error) {
    onFailure?.(error);
    return false;
  }
}
