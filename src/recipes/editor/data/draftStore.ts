import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asNumber, asRecord } from '@/services/parse';
import { probeSecureStore, readSlices, removeSlices, writeSlices } from '@/services/session/secureSlices';
import { createTaskQueue } from '@/services/taskQueue';
import { debounce } from '@/services/timing';
import { type RecipeDraft, readFields } from './recipeDraft';

const KEY = 'marrowtide_recipe_draft';
const LIFETIME_MS = 7 * 24 * 60 * 60 * 1000;
const SAVE_DELAY_MS = 5000;

const enqueue = createTaskQueue();

/** Two writes at once would mix their slices. No failure of a store reaches the editor. */
const inTurn = <Result>(action: string, task: () => Promise<Result>) =>
  enqueue(task).catch((error) => {
    console.warn(`[DraftRecipe] Failed to ${action} draft:`, error);
    return null;
  });

async function secureRemoveChunked() {
  if (await probeSecureStore()) await removeSlices(KEY);
  await keyValueStore.removeItem(KEY).catch(() => {});
}

async function secureSetChunked(text: string) {
  if (!(await probeSecureStore())) return keyValueStore.setItem(KEY, text);
  await writeSlices(KEY, text);
  await keyValueStore.removeItem(KEY).catch(() => {});
}

async function secureGetChunked() {
  if (!(await probeSecureStore())) return keyValueStore.getItem(KEY);
  const secured = await readSlices(KEY);
  if (secured !== undefined) return secured;

  // Written while the secure store couldn't be used.
  const plain = await keyValueStore.getItem(KEY);
  if (plain !== null) await secureSetChunked(plain);
  return plain;
}

/** The device keeps one unfinished recipe. */
export const saveDraft = (fields: RecipeDraft, userId: string) =>
  inTurn('save', () =>
    secureSetChunked(JSON.stringify({ isEditing: false, ...fields, userId, savedAt: Date.now() })),
  );

export const clearDraft = () => inTurn('clear', secureRemoveChunked);

/** The new recipe that this user left unfinished within the last week. */
export const loadDraft = (userId: string) =>
  inTurn('load', async () => {
    const text = await secureGetChunked();
    if (text === null) return null;
    const draft = asRecord(JSON.parse(text));
    if (Date.now() - (asNumber(draft.savedAt) ?? 0) > LIFETIME_MS) {
      await secureRemoveChunked();
      return null;
    }
    return draft.userId === userId && !draft.isEditing ? readFields(draft) : null;
  });

/** Of all editors: the next one that opens is to find what the last has yet to save. */
export const saveDraftSoon = debounce(saveDraft, SAVE_DELAY_MS);
