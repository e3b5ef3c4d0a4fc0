import AsyncStorage from '@react-native-async-storage/async-storage';
import { randomUuid } from '../system/randomUuid';
import type { keyValueStore as common } from './keyValueStore';

/** A letter takes up to three bytes. */
const PIECE_LENGTH = 300_000;
/** Begins the key of each piece, and what stands in the place of a value that lies in pieces: their keys. */
const SIGN = '\u0001';

/** Of the values that this run has read or written. */
const piecesOf = new Map<string, string[]>();

function cut(value: string) {
  const pieces: string[] = [];
  for (let start = 0, end = 0; start < value.length; start = end) {
    end = start + PIECE_LENGTH;
    // Half an emoji can't be stored.
    if (/[\uD800-\uDBFF]/.test(value.charAt(end - 1))) end--;
    pieces.push(value.slice(start, end));
  }
  return pieces;
}

async function dropPieces(key: string, next: string[] = []) {
  const old = piecesOf.get(key) ?? [];
  piecesOf.set(key, next);
  if (old.length > 0) await AsyncStorage.multiRemove(old).catch(() => {});
}

/**
 * Values that may lie in the clear. Android stores one of any length, but fails to read one of more than 2 MB: so a long
 * one lies in pieces.
 */
export const keyValueStore: typeof common = {
  async getItem(key) {
    const value = await AsyncStorage.getItem(key);
    if (!value?.startsWith(SIGN)) return value;
    const keys = value.split(' ');
    piecesOf.set(key, keys);
    const pieces = await Promise.all(keys.map((piece) => AsyncStorage.getItem(piece)));
    return pieces.includes(null) ? null : pieces.join('');
  },

  async setItem(key, value) {
    if (value.length <= PIECE_LENGTH) {
      await AsyncStorage.setItem(key, value);
      return dropPieces(key);
    }
    const pieces = cut(value).map((piece): [string, string] => [SIGN + randomUuid(), piece]);
    const keys = pieces.map(([pieceKey]) => pieceKey);
    // All of them, or none.
    await AsyncStorage.multiSet([[key, keys.join(' ')], ...pieces]);
    await dropPieces(key, keys);
  },

  async removeItem(key) {
    await AsyncStorage.removeItem(key);
    await dropPieces(key);
  },

  getAllKeys: async () => (await AsyncStorage.getAllKeys()).filter((key) => !key.startsWith(SIGN)),
};
