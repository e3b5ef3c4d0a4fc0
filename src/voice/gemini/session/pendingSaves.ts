import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { subscribeReachability } from '@/services/device/network/reachability';
import { tryLock, withTabLock } from '@/services/device/storage/exclusive';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { asRecords, parseJson } from '@/services/parse';
import { isNotFound } from '@/services/queryClient';
import { getCurrentSession } from '@/services/session/session';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { singleFlight } from '@/services/singleFlight';
import { createTaskQueue } from '@/services/taskQueue';
import { reportUnsentWork } from '@/services/unsentWork';
import { type Stop, stopAll } from '@/services/watchStores';
import type { LiveSavedChat } from '@/voice/engine/liveVoice';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import { type LiveSavePayload, saveGeminiLiveSession } from './liveSessionApi';
import { isRefusal, showRefusedSave } from './refusedSaves';

// Saves the conversation of a voice call into its chat when the call ends. The device stores it after each turn, as the
// app may end before that, and tries a failed save again. If the service refuses it, the user can copy or discard it.

const STORAGE_KEY = 'gemini-live-pending-saves';
const MAX_STORED = 15;
const RETRY_INTERVAL_MS = 30_000;

/** `callId` identifies a call. Its `sessionId` doesn't, as each reconnect begins a new session. */
export type CallOwner = { callId: string; userId: string | null };

/** An earlier version of the app stored no `callId`. */
type StoredSave = LiveSavePayload & Partial<CallOwner>;

const callIdOf = ({ callId, sessionId = '' }: StoredSave) => callId ?? sessionId;

/** The last session of each saved call, so that none is saved twice. */
const savedSessions = new Set<string | undefined>();
const oneAtATime = createTaskQueue();

/**
 * The locks of the calls that are running or just ending in this tab, so that other tabs don't save them. A lock
 * resolves to null if another tab has it.
 */
const activeCallLocks = new Map<string, Promise<(() => void) | null>>();
const lockCall = (callId: string) => tryLock(`call ${callId}`).catch(() => null);

/** Calls that are running or just ending in other tabs, as `flushPendingSaves` has found. */
const callsOfOtherTabs = new Set<string>();

export const readUserId = () =>
  getCurrentSession().then(
    (session) => session?.user.id ?? null,
    () => null,
  );

const readStored = async () =>
  asRecords(parseJson(await keyValueStore.getItem(STORAGE_KEY)), (save) => save as StoredSave);

let isAnyStored = false;

/** Calls that the service has refused. They are tried again after a restart. */
const refusedCalls = new Set<string>();
onUserChange(() => refusedCalls.clear());

/** By call id: closes the alert that the conversation isn't in its chat yet. */
const delayAlerts = new Map<string, AbortController>();

/** Reports the stored calls as unsent work, and closes the alerts about those that were saved or refused. */
function reportStored(stored: StoredSave[]) {
  isAnyStored = stored.length > 0;
  for (const [callId, alertCloser] of delayAlerts) {
    const isStillDelayed = !refusedCalls.has(callId) && stored.some((save) => save.callId === callId);
    if (isStillDelayed) continue;
    delayAlerts.delete(callId);
    alertCloser.abort();
  }
  reportUnsentWork(
    'stored calls',
    stored
      // Calls that are running or just ending are reported elsewhere, or by their own tab.
      .filter(({ callId = '' }) => !activeCallLocks.has(callId) && !callsOfOtherTabs.has(callId))
      .map(({ userId = null, ...save }) => ({
        kind: 'call',
        owner: userId,
        state: refusedCalls.has(callIdOf(save)) ? 'waiting' : 'sending',
      })),
  );
}

/** Resolves to false if the device can't store the change. */
const changeStored = (change: (stored: StoredSave[]) => StoredSave[]) =>
  oneAtATime(() =>
    withTabLock(STORAGE_KEY, async () => {
      const stored = change(await readStored()).slice(-MAX_STORED);
      await (stored.length > 0
        ? keyValueStore.setItem(STORAGE_KEY, JSON.stringify(stored))
        : keyValueStore.removeItem(STORAGE_KEY));
      reportStored(stored);
      return true;
    }),
  ).catch((error) => {
    console.warn('[GeminiLive] Failed to write the kept saves:', error);
    return false;
  });

const withoutCall = (stored: StoredSave[], callId: string) =>
  stored.filter((save) => callIdOf(save) !== callId);

const showRefused = (save: StoredSave) =>
  showRefusedSave(save, () => void changeStored((stored) => withoutCall(stored, callIdOf(save))));

/** If the chat was deleted, saves the conversation into a new one. */
const saveIntoChat = (payload: LiveSavePayload) =>
  saveGeminiLiveSession(payload).catch((error) => {
    if (!payload.chatId || !isNotFound(error)) throw error;
    return saveGeminiLiveSession({ ...payload, chatId: undefined });
  });

async function sendSave({ userId, callId: _, ...payload }: StoredSave): Promise<LiveSavedChat | null> {
  if (savedSessions.has(payload.sessionId)) return null;
  if (userId !== (await readUserId())) throw new Error('Another user is signed in');
  const { chatId, title, created, messages } = await saveIntoChat(payload);
  if (payload.sessionId) savedSessions.add(payload.sessionId);
  if (!chatId) return null;
  const name = title ?? currentIosUiText(liveVoiceTexts, 'Voice Conversation');
  const deletedChatId = chatId === payload.chatId ? undefined : payload.chatId;
  return { chatId, insteadOf: deletedChatId, title: name, created, savedAt: Date.now(), messages };
}

export function storeTurns(payload: LiveSavePayload, owner: CallOwner) {
  const { callId } = owner;
  if (!activeCallLocks.has(callId)) activeCallLocks.set(callId, lockCall(callId));
  return changeStored((stored) =>
    // The call may have been saved while this change waited.
    activeCallLocks.has(callId) ? [...withoutCall(stored, callId), { ...payload, ...owner }] : stored,
  );
}

/** Never rejects. If saving fails, the call stays stored, and the user is told, unless `queueOnFailure` is false. */
export async function saveEndedCall(
  payload: LiveSavePayload,
  { queueOnFailure, ...owner }: CallOwner & { queueOnFailure: boolean },
) {
  const { callId, userId } = owner;
  const save = { ...payload, ...owner };
  const source = `call ${callId}`;
  reportUnsentWork(source, [{ kind: 'call', owner: userId, state: 'inMemory' }]);
  const lock = activeCallLocks.get(callId) ?? lockCall(callId);
  activeCallLocks.set(callId, lock);
  let saved: LiveSavedChat | null = null;
  let failure: 'refused' | 'willRetry' | null = null;
  try {
    saved = await sendSave(save);
  } catch (error) {
    console.warn('[GeminiLive] Failed to save session:', error);
    if (queueOnFailure) failure = isRefusal(error) ? 'refused' : 'willRetry';
  }
  activeCallLocks.delete(callId);
  if (failure === 'refused') refusedCalls.add(callId);
  const alertCloser = new AbortController();
  const isWritten = await changeStored((stored) => {
    if (!failure) return withoutCall(stored, callId);
    // Added only now, as `reportStored` closes the alerts of calls that aren't stored.
    delayAlerts.set(callId, alertCloser);
    return [...withoutCall(stored, callId), save];
  });
  const releaseLock = await lock;
  releaseLock?.();
  reportUnsentWork(source, []);
  // If the user has signed out meanwhile, the call is saved after their next sign-in.
  if (userId !== signedInUserId()) return saved;
  if (failure === 'refused') showRefused(save);
  else if (failure && isWritten && !alertCloser.signal.aborted)
    showAlert(
      currentIosUiText(liveVoiceTexts, 'Your conversation isn’t in its chat yet'),
      currentIosUiText(
        liveVoiceTexts,
        'It couldn’t be saved just now. It is kept on this device, and goes into its chat as soon as the connection is back.',
      ),
      undefined,
      { isUnexpected: true, until: alertCloser.signal },
    );
  return saved;
}

export const flushPendingSaves = singleFlight(async () => {
  const stored = await oneAtATime(readStored).catch(() => []);
  reportStored(stored);
  const userId = stored.length > 0 ? await readUserId() : null;
  const saved: LiveSavedChat[] = [];
  for (const save of stored.filter((one) => userId && one.userId === userId)) {
    const callId = callIdOf(save);
    if (refusedCalls.has(callId)) continue;
    if (activeCallLocks.has(callId)) continue;
    const releaseLock = await lockCall(callId);
    if (!releaseLock) {
      callsOfOtherTabs.add(callId);
      // Only calls `reportStored`, without this call.
      await changeStored((now) => now);
      continue;
    }
    callsOfOtherTabs.delete(callId);
    // Not by id, as another tab may have stored the same call again with more turns.
    const text = JSON.stringify(save);
    const isSame = (other: StoredSave) => JSON.stringify(other) === text;
    try {
      // Another tab may have saved the call just before it released the lock.
      const chat = (await readStored()).some(isSame) ? await sendSave(save) : null;
      if (chat) saved.push({ ...chat, isLate: true });
      await changeStored((now) => now.filter((other) => !isSame(other)));
    } catch (error) {
      // After other errors, `retryStoredSaves` tries again.
      if (isRefusal(error)) {
        refusedCalls.add(callId);
        // Only calls `reportStored`, as this call now counts as refused.
        await changeStored((now) => now);
        showRefused(save);
      }
    }
    releaseLock();
  }
  return saved;
});

export function retryStoredSaves(onSaved: (chat: LiveSavedChat) => void): Stop {
  const flush = async () => (await flushPendingSaves()).forEach(onSaved);
  void flush();
  const timer = setInterval(() => isAnyStored && void flush(), RETRY_INTERVAL_MS);
  return stopAll([
    () => clearInterval(timer),
    onForegroundChange((isActive) => isActive && void flush()),
    subscribeReachability(({ isConnected }) => isConnected && void flush()),
  ]);
}
