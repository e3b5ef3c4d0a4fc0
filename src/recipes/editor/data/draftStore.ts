/** Keeps a user's unsaved new recipe, encrypted where the device has a secure store. */

import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asNumber, asRecord } from '@/services/parse';
import { probeSecureStore, readSlices, removeSlices, writeSlices } from '@/services/session/secureSlices';
import { createTaskQueue } from '@/services/taskQueue';
import { debounce } from '@/services/timing';
import { type RecipeDraft, readFields } from './recipeDraft';

const KEY = 'marrowtide_recipe_draft';
const keyOf = (userId: string) => `${KEY}_${userId}`;
const LIFETIME_MS = 7 * 24 * 60 * 60 * 1000;
const SAVE_DELAY_MS = 5000;

const enqueue = createTaskQueue();

/**
 * `writeSlices` splits long texts, and two writes at once would mix their pieces. Never rejects, so that the editor
 * works without storage.
 */
const runInOrder = <Result>(action: string, task: () => Promise<Result>) =>
  enqueue(task).catch((error) => {
    console.warn(`[DraftRecipe] Failed to ${action} draft:`, error);
    return null;
  });

async function secureRemoveChunked(key: string) {
  if (await probeSecureStore()) await removeSlices(key);
  await keyValueStore.removeItem(key).catch(() => {});
}

async function secureSetChunked(key: string, text: string) {
  if (!(await probeSecureStore())) return keyValueStore.setItem(key, text);
  await writeSlices(key, text);
  await keyValueStore.removeItem(key).catch(() => {});
}

async function secureGetChunked(key: string) {
  if (!(await probeSecureStore())) return keyValueStore.getItem(key);
  const secured = await readSlices(key);
  if (secured !== undefined) return secured;

  // This draft was stored while there was no secure store.
  const plain = await keyValueStore.getItem(key);
  if (plain !== null) await secureSetChunked(key, plain);
  return plain;
}

/** Older versions stored one draft for all users. Moves it to this user's key if it is theirs. */
async function moveFromOldKey(userId: string) {
  const text = await secureGetChunked(KEY);
  if (text === null || asRecord(JSON.parse(text)).userId !== userId) return null;
  await secureSetChunked(keyOf(userId), text);
  await secureRemoveChunked(KEY);
  return text;
}

export const saveDraft = (fields: RecipeDraft, userId: string) =>
  runInOrder('save', () =>
    secureSetChunked(
      keyOf(userId),
      JSON.stringify({ isEditing: false, ...fields, userId, savedAt: Date.now() }),
    ),
  );

export const clearDraft = (userId: string) => runInOrder('clear', () => secureRemoveChunked(keyOf(userId)));

/** Deletes the draft if it is more than a week old. */
export const loadDraft = (userId: string) =>
  runInOrder('load', async () => {
    const text = (await secureGetChunked(keyOf(userId))) ?? (await moveFromOldKey(userId));
    if (text === null) return null;
    const draft = asRecord(JSON.parse(text));
    if (Date.now() - (asNumber(draft.savedAt) ?? 0) > LIFETIME_MS) {
      await secureRemoveChunked(keyOf(userId));
      return null;
    }
    // A draft with `isEditing` belongs to a stored recipe, not to a new one.
    return draft.isEditing ? null : readFields(draft);
  });

/** Shared by all editors of new recipes, so one that opens can flush what another hasn't stored yet. */
export const saveDraftSoon = debounce(saveDraft, SAVE_DELAY_MS, { withinMs: 3 * SAVE_DELAY_MS });
