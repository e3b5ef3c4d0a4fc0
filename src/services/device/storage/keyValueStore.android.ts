import AsyncStorage from '@react-native-async-storage/async-storage';
import { randomUuid } from '../system/randomUuid';
import type { keyValueStore as common } from './keyValueStore';

/** In characters, each of which takes up to three bytes. */
const PIECE_LENGTH = 300_000;
/** Begins the key of each piece, and the list of these keys that is stored instead of the value. */
const PIECE_MARK = '\u0001';

/** The keys of each value's pieces, once the value has been read or written. */
const pieceKeysOf = new Map<string, string[]>();

function cutIntoPieces(value: string) {
  const pieces: string[] = [];
  for (let start = 0, end = 0; start < value.length; start = end) {
    end = start + PIECE_LENGTH;
    // Half an emoji can't be stored.
    if (/[\uD800-\uDBFF]/.test(value.charAt(end - 1))) end--;
    pieces.push(value.slice(start, end));
  }
  return pieces;
}

async function deleteOldPieces(key: string, newKeys: string[] = []) {
  const oldKeys = pieceKeysOf.get(key) ?? [];
  pieceKeysOf.set(key, newKeys);
  if (oldKeys.length > 0) await AsyncStorage.multiRemove(oldKeys).catch(() => {});
}

/**
 * Stores values without encryption. Android can't read a value of more than 2 MB, so long values are stored in pieces.
 */
export const keyValueStore: typeof common = {
  async getItem(key) {
    const value = await AsyncStorage.getItem(key);
    if (!value?.startsWith(PIECE_MARK)) return value;
    const keys = value.split(' ');
    pieceKeysOf.set(key, keys);
    const pieces = await Promise.all(keys.map((piece) => AsyncStorage.getItem(piece)));
    return pieces.includes(null) ? null : pieces.join('');
  },

  async setItem(key, value) {
    if (value.length <= PIECE_LENGTH) {
      await AsyncStorage.setItem(key, value);
      return deleteOldPieces(key);
    }
    const pieces = cutIntoPieces(value).map((piece): [string, string] => [PIECE_MARK + randomUuid(), piece]);
    const keys = pieces.map(([pieceKey]) => pieceKey);
    // Stores either all of this or nothing.
    await AsyncStorage.multiSet([[key, keys.join(' ')], ...pieces]);
    await deleteOldPieces(key, keys);
  },

  async removeItem(key) {
    await AsyncStorage.removeItem(key);
    await deleteOldPieces(key);
  },

  getAllKeys: async () => (await AsyncStorage.getAllKeys()).filter((key) => !key.startsWith(PIECE_MARK)),
};
