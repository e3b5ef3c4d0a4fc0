import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { subscribeReachability } from '@/services/device/network/reachability';
import { inTurnOfTabs, takeExclusively } from '@/services/device/storage/exclusive';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { asRecords, parseJson } from '@/services/parse';
import { isGone } from '@/services/queryClient';
import { getCurrentSession } from '@/services/session/session';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { singleFlight } from '@/services/singleFlight';
import { createTaskQueue } from '@/services/taskQueue';
import { tellUnsent } from '@/services/unsentWork';
import { type Stop, stopAll } from '@/services/watchStores';
import type { LiveSavedChat } from '@/voice/engine/liveVoice';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import { type LiveSavePayload, saveGeminiLiveSession } from './liveSessionApi';
import { isRefusal, offerWords } from './refusedSaves';

// A call's conversation is stored on the device from turn to turn, and saved into its chat when the call ends.
// If that fails, it stays stored. After a lost connection or a restart of the app, it is saved later. If the service
// rejects it for good, the user is asked to copy or discard its words.

const STORAGE_KEY = 'gemini-live-pending-saves';
const MAX_KEPT = 15;
const RETRY_INTERVAL_MS = 30_000;

/** Identifies a call and its user. The session's id isn't enough, as each reconnect brings a new session. */
export type CallOwner = { callId: string; userId: string | null };

/**
 * A call that is stored on the device until its own user is signed in and it can be saved. Calls stored by an earlier
 * version have no `callId`.
 */
type KeptSave = LiveSavePayload & Partial<CallOwner>;

const callIdOf = ({ callId, sessionId = '' }: KeptSave) => callId ?? sessionId;

const savedSessions = new Set<string | undefined>();
const inOrder = createTaskQueue();

/** Locks on the calls that are running or being saved in this tab. Other tabs don't save what is stored of them. */
const held = new Map<string, Promise<(() => void) | null>>();
const hold = (callId: string) => takeExclusively(`call ${callId}`).catch(() => null);

export const readUserId = () =>
  getCurrentSession().then(
    (session) => session?.user.id ?? null,
    () => null,
  );

const readKept = async () =>
  asRecords(parseJson(await keyValueStore.getItem(STORAGE_KEY)), (save) => save as KeptSave);

let isAnyKept = false;

/** Stored calls that the service has rejected for good. The next start tries them again, and repeats the alert. */
const refused = new Set<string>();
onUserChange(() => refused.clear());

/** For each stored call, closes the alert that it isn't in its chat yet. */
const delays = new Map<string, AbortController>();

function tellKept(kept: KeptSave[]) {
  isAnyKept = kept.length > 0;
  for (const [callId, delay] of delays) {
    if (!refused.has(callId) && kept.some((save) => save.callId === callId)) continue;
    delays.delete(callId);
    delay.abort();
  }
  tellUnsent(
    'kept calls',
    kept
      .filter(({ callId = '' }) => !held.has(callId))
      .map(({ userId = null, ...save }) => ({
        kind: 'call',
        owner: userId,
        state: refused.has(callIdOf(save)) ? 'waiting' : 'sending',
      })),
  );
}

const changeKept = (change: (kept: KeptSave[]) => KeptSave[]) =>
  inOrder(() =>
    inTurnOfTabs(STORAGE_KEY, async () => {
      const kept = change(await readKept()).slice(-MAX_KEPT);
      await (kept.length > 0
        ? keyValueStore.setItem(STORAGE_KEY, JSON.stringify(kept))
        : keyValueStore.removeItem(STORAGE_KEY));
      tellKept(kept);
      return true;
    }),
  ).catch((error) => {
    console.warn('[GeminiLive] Failed to write the kept saves:', error);
    return false;
  });

const without = (kept: KeptSave[], callId: string) => kept.filter((save) => callIdOf(save) !== callId);

const offerRefused = (save: KeptSave) =>
  offerWords(save, () => void changeKept((kept) => without(kept, callIdOf(save))));

/** If the chat was deleted during the call, saves the conversation into a new one. */
const saveIntoChat = (payload: LiveSavePayload) =>
  saveGeminiLiveSession(payload).catch((error) => {
    if (!payload.chatId || !isGone(error)) throw error;
    return saveGeminiLiveSession({ ...payload, chatId: undefined });
  });

async function post({ userId, callId: _, ...payload }: KeptSave): Promise<LiveSavedChat | null> {
  if (savedSessions.has(payload.sessionId)) return null;
  if (userId !== (await readUserId())) throw new Error('Another user is signed in');
  const { chatId, title, created, messages } = await saveIntoChat(payload);
  if (payload.sessionId) savedSessions.add(payload.sessionId);
  if (!chatId) return null;
  const name = title ?? currentIosUiText(liveVoiceTexts, 'Voice Conversation');
  const insteadOf = chatId === payload.chatId ? undefined : payload.chatId;
  return { chatId, insteadOf, title: name, created, savedAt: Date.now(), messages };
}

/**
 * Stores what has been said so far in a running call. If the app ends before the call does, its next start saves that.
 */
export function keepTurns(payload: LiveSavePayload, owner: CallOwner) {
  const { callId } = owner;
  if (!held.has(callId)) held.set(callId, hold(callId));
  return changeKept((kept) =>
    // The call may have ended and been saved while this change waited in the queue.
    held.has(callId) ? [...without(kept, callId), { ...payload, ...owner }] : kept,
  );
}

/** Saves a call that has ended. Never rejects: if saving fails, the call stays on the device, and the user is told. */
export async function saveOrKeep(
  payload: LiveSavePayload,
  { queueOnFailure, ...owner }: CallOwner & { queueOnFailure: boolean },
) {
  const { callId, userId } = owner;
  const save = { ...payload, ...owner };
  const source = `call ${callId}`;
  tellUnsent(source, [{ kind: 'call', owner: userId, state: 'unkept' }]);
  const release = held.get(callId) ?? hold(callId);
  held.set(callId, release);
  let saved: LiveSavedChat | null = null;
  let failure: 'refused' | 'lost' | null = null;
  try {
    saved = await post(save);
  } catch (error) {
    console.warn('[GeminiLive] Failed to save session:', error);
    if (queueOnFailure) failure = isRefusal(error) ? 'refused' : 'lost';
  }
  held.delete(callId);
  if (failure === 'refused') refused.add(callId);
  const delay = new AbortController();
  const isWritten = await changeKept((kept) => {
    if (!failure) return without(kept, callId);
    delays.set(callId, delay);
    return [...without(kept, callId), save];
  });
  (await release)?.();
  tellUnsent(source, []);
  // If the user has signed out meanwhile, the call is saved after their next sign-in.
  if (userId !== signedInUserId()) return saved;
  if (failure === 'refused') offerRefused(save);
  else if (failure && isWritten && !delay.signal.aborted)
    showAlert(
      currentIosUiText(liveVoiceTexts, 'Your conversation isn’t in its chat yet'),
      currentIosUiText(
        liveVoiceTexts,
        'It couldn’t be saved just now. It is kept on this device, and goes into its chat as soon as the connection is back.',
      ),
      undefined,
      { isUnasked: true, until: delay.signal },
    );
  return saved;
}

/** Saves the stored calls of the signed-in user, and returns those that succeeded. The others stay stored. */
export const flushPendingSaves = singleFlight(async () => {
  const kept = await inOrder(readKept).catch(() => []);
  tellKept(kept);
  const userId = kept.length > 0 ? await readUserId() : null;
  const saved: LiveSavedChat[] = [];
  for (const save of kept.filter((one) => userId && one.userId === userId)) {
    const callId = callIdOf(save);
    if (refused.has(callId)) continue;
    const release = held.has(callId) ? null : await hold(callId);
    if (!release) continue;
    const text = JSON.stringify(save);
    const isSame = (other: KeptSave) => JSON.stringify(other) === text;
    try {
      // Another tab may have saved the call just before it released the lock.
      const chat = (await readKept()).some(isSame) ? await post(save) : null;
      if (chat) saved.push({ ...chat, isLate: true });
      await changeKept((now) => now.filter((other) => !isSame(other)));
    } catch (error) {
      // After any other error, such as a lost connection, `keepSaving` tries again.
      if (isRefusal(error)) {
        refused.add(callId);
        await changeKept((now) => now);
        offerRefused(save);
      }
    }
    release();
  }
  return saved;
});

/**
 * Saves stored calls now, when the app returns to the foreground, when the connection is back, and every 30 seconds.
 */
export function keepSaving(onSaved: (chat: LiveSavedChat) => void): Stop {
  const flush = async () => (await flushPendingSaves()).forEach(onSaved);
  void flush();
  const timer = setInterval(() => isAnyKept && void flush(), RETRY_INTERVAL_MS);
  return stopAll([
    () => clearInterval(timer),
    onForegroundChange((isActive) => isActive && void flush()),
    subscribeReachability(({ isConnected }) => isConnected && void flush()),
  ]);
}
