import { secureStore } from '../device/storage/secureStore';
import { asNumber, asRecord, parseJson } from '../parse';

/**
 * The secure store takes short values only, so a long one lies there in slices: "<key>_chunk_0" and
 * so on, and how many there are in "<key>_meta".
 */
const SLICE_LENGTH = 1800;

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

/** The store keeps text as UTF-8, which has no halves of a character: a slice never ends inside one. */
export function cutIntoSlices(value: string): string[] {
  const slices: string[] = [];
  for (let start = 0; start < value.length; ) {
    const end = start + SLICE_LENGTH;
    const cutsCharacter = end < value.length && /[\uD800-\uDBFF]/.test(value.charAt(end - 1));
    slices.push(value.slice(start, cutsCharacter ? end - 1 : end));
    start += slices.at(-1)?.length ?? 0;
  }
  return slices;
}
