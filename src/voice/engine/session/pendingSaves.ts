/*
 * Saves ended calls to the service, and keeps on the device those that fail. `saveOrKeep` tries at
 * once, and `flushPendingSaves` tries the kept ones again. Both go through `post`, which refuses
 * to save one user's call while another is signed in. `tellUnsent` is kept informed of what hasn't
 * arrived yet.
 */
import { currentIosUiText } from '@/i18n/uiText';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asRecords, parseJson } from '@/services/parse';
import { getCurrentSession } from '@/services/session/session';
import { singleFlight } from '@/services/singleFlight';
import { createTaskQueue } from '@/services/taskQueue';
import { tellUnsent } from '@/services/unsentWork';
import type { LiveSavedChat } from '../liveVoice';
import { liveVoiceTexts } from '../liveVoiceTexts.copy';
import { type LiveSavePayload, saveGeminiLiveSession } from './liveSessionApi';

const STORAGE_KEY = 'gemini-live-pending-saves';
const MAX_KEPT = 15;

/** It waits for its own user: others may sign in on this device. */
type KeptSave = LiveSavePayload & { userId: string | null };

/**
 * Numbers the attempts, so that one that finishes doesn't clear the notice of another.
 */
let lastSave = 0;
/**
 * Sessions saved since the app started. It isn't stored, and saves without a session id are never
 * entered.
 */
const savedSessions = new Set<string | undefined>();
const inOrder = createTaskQueue();

/**
 * Gives null both when nobody is signed in and when the session can't be read.
 */
export const readUserId = () =>
  getCurrentSession().then(
    (session) => session?.user.id ?? null,
    () => null,
  );

const readKept = async () =>
  asRecords(parseJson(await keyValueStore.getItem(STORAGE_KEY)), (save) => save as KeptSave);

const tellKept = (kept: KeptSave[]) =>
  tellUnsent(
    'kept calls',
    kept.map(({ userId }) => ({ kind: 'call', owner: userId, state: 'sending' })),
  );

/**
 * Reading, changing and writing are one task in the queue, as two overlapping changes could
 * otherwise overwrite each other. Beyond `MAX_KEPT` the oldest saves go: with 16, the first is
 * dropped. A storage error is only logged.
 */
const changeKept = (change: (kept: KeptSave[]) => KeptSave[]) =>
  inOrder(async () => {
    const kept = change(await readKept()).slice(-MAX_KEPT);
    await (kept.length > 0
      ? keyValueStore.setItem(STORAGE_KEY, JSON.stringify(kept))
      : keyValueStore.removeItem(STORAGE_KEY));
    tellKept(kept);
  }).catch((error) => console.warn('[GeminiLive] Failed to write the kept saves:', error));

async function post({ userId, ...payload }: KeptSave): Promise<LiveSavedChat | null> {
  // Null rather than an error, so a kept copy of a saved session counts as done and is removed.
  if (savedSessions.has(payload.sessionId)) return null;
  if (userId !== (await readUserId())) throw new Error('Another user is signed in');
  const { chatId, title, created, messages } = await saveGeminiLiveSession(payload);
  if (payload.sessionId) savedSessions.add(payload.sessionId);
  if (!chatId) return null;
  const name = title ?? currentIosUiText(liveVoiceTexts, 'Voice Conversation');
  return { chatId, title: name, created, savedAt: Date.now(), messages };
}

/** Never fails: what can't be saved now stays on the device. */
export async function saveOrKeep(
  payload: LiveSavePayload,
  { userId, queueOnFailure }: { userId: string | null; queueOnFailure: boolean },
) {
  const save = { ...payload, userId };
  const source = `call ${++lastSave}`;
  // Until the attempt ends, the words exist only in memory.
  tellUnsent(source, [{ kind: 'call', owner: userId, state: 'unkept' }]);
  try {
    return await post(save);
  } catch (error) {
    console.warn('[GeminiLive] Failed to save session:', error);
    // A new save replaces a kept one of the same session. Saves without a session id can't be
    // matched, so they all stay.
    const isOlderTry = ({ sessionId }: KeptSave) => sessionId !== undefined && sessionId === save.sessionId;
    if (queueOnFailure) await changeKept((kept) => [...kept.filter((other) => !isOlderTry(other)), save]);
    return null;
  } finally {
    tellUnsent(source, []);
  }
}

/** Posts the user's kept saves, and gives those that found their chat. The others stay. */
export const flushPendingSaves = singleFlight(async () => {
  // Goes through the queue, so that changes already under way are included.
  const kept = await inOrder(readKept).catch(() => []);
  tellKept(kept);
  const userId = kept.length > 0 ? await readUserId() : null;
  const saved: LiveSavedChat[] = [];
  for (const save of kept.filter((one) => userId && one.userId === userId)) {
    try {
      const chat = await post(save);
      if (chat) saved.push({ ...chat, isLate: true });
      const posted = JSON.stringify(save);
      // Compares the content, because the list is read again and may have changed during the
      // request. This also removes a save for which `post` gave no chat.
      await changeKept((now) => now.filter((other) => JSON.stringify(other) !== posted));
    } catch {
      // The next return to the app tries again.
    }
  }
  return saved;
});
