import { secureStore } from '../device/storage/secureStore';
import { asNumber, asRecord, parseJson } from '../parse';
import { utf8Length } from '../shorten';

/**
 * The secure store accepts only short values, so longer ones are cut into slices: "<key>_chunk_0" and so on.
 * "<key>_meta" contains their number. The app may end between two slices, so a new value doesn't overwrite the old one.
 */
const SLICE_LENGTH = 1800;
const SLICE_BYTES = 2048;
/** Values alternately begin with slice 0 and with this one, as the meta record says. */
const SECOND_START = 10_000;

const metaKey = (key: string) => `${key}_meta`;

async function findSliceKeys(key: string) {
  const meta = await secureStore.getItem(metaKey(key));
  if (meta === null) return undefined;
  const { chunks, from } = asRecord(parseJson(meta));
  return keysOfSlices(key, asNumber(chunks) ?? 0, asNumber(from) ?? 0);
}

const keysOfSlices = (key: string, count: number, from: number) =>
  Array.from({ length: count }, (_, index) => `${key}_chunk_${from + index}`);

/** Returns null if a slice is missing, and undefined if there is no value. */
export async function readSlices(key: string): Promise<string | null | undefined> {
  const keys = await findSliceKeys(key);
  if (keys === undefined) return undefined;
  let value = '';
  for (const sliceKey of keys) {
    const slice = await secureStore.getItem(sliceKey);
    if (slice === null) return null;
    value += slice;
  }
  return value;
}

/** Writes the meta record last, so that it never names slices that don't exist yet. */
export async function writeSlices(key: string, value: string) {
  const old = (await findSliceKeys(key)) ?? [];
  const slices = cutIntoSlices(value);
  const from = old[0] === `${key}_chunk_0` ? SECOND_START : 0;
  for (const [index, sliceKey] of keysOfSlices(key, slices.length, from).entries())
    await secureStore.setItem(sliceKey, slices[index] ?? '');
  await secureStore.setItem(metaKey(key), JSON.stringify({ chunks: slices.length, ...(from && { from }) }));
  for (const sliceKey of old) await secureStore.deleteItem(sliceKey);
}

export async function removeSlices(key: string) {
  const keys = await findSliceKeys(key);
  if (keys === undefined) return;
  for (const sliceKey of keys) await secureStore.deleteItem(sliceKey);
  await secureStore.deleteItem(metaKey(key));
}

/** Cuts by bytes as well as by length, because a Hindi letter takes three bytes in UTF-8. */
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

/** Whether the secure store can be used. If only a trial read can tell, `onFailure` receives its error. */
export async function probeSecureStore(onFailure?: (error: unknown) => void) {
  const isAvailable = secureStore.isAvailable();
  if (isAvailable !== undefined) return isAvailable;
  try {
    await secureStore.getItem('__probe__');
    return true;
  } catch (error) {
    onFailure?.(error);
    return false;
  }
}
