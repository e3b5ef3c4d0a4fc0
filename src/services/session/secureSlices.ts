import { secureStore } from '../device/storage/secureStore';
import { asNumber, asRecord, parseJson } from '../parse';
import { utf8Length } from '../shorten';

/**
 * The secure store takes short values only, so a long one lies there in slices: "<key>_chunk_0" and
 * so on, and how many there are in "<key>_meta".
 */
const SLICE_LENGTH = 1800;
const SLICE_BYTES = 2048;

const metaKey = (key: string) => `${key}_meta`;
const sliceKey = (key: string, index: number) => `${key}_chunk_${index}`;

/** Null when a slice is missing, undefined when nothing lies under the key. */
export async function readSlices(key: string): Promise<string | null | undefined> {
  const count = await countSlices(key);
  if (count === undefined) return undefined;
  let value = '';
  for (let index = 0; index < count; index++) {
    const slice = await secureStore.getItem(sliceKey(key, index));
    if (slice === null) return null;
    value += slice;
  }
  return value;
}

/** The count is written last, so that it never names slices that aren't there yet. */
export async function writeSlices(key: string, value: string) {
  await removeSlices(key);
  const slices = cutIntoSlices(value);
  for (const [index, slice] of slices.entries()) await secureStore.setItem(sliceKey(key, index), slice);
  await secureStore.setItem(metaKey(key), JSON.stringify({ chunks: slices.length }));
}

export async function removeSlices(key: string) {
  const count = await countSlices(key);
  if (count === undefined) return;
  for (let index = 0; index < count; index++) await secureStore.deleteItem(sliceKey(key, index));
  await secureStore.deleteItem(metaKey(key));
}

async function countSlices(key: string) {
  const meta = await secureStore.getItem(metaKey(key));
  return meta === null ? undefined : (asNumber(asRecord(parseJson(meta)).chunks) ?? 0);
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
