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

const STORAGE_KEY = 'gemini-live-pending-saves';
const MAX_KEPT = 15;
const RETRY_INTERVAL_MS = 30_000;

/** Whose conversation it is, and of which call: each reconnect brings another session. */
export type CallOwner = { callId: string; userId: string | null };

/** It waits for its own user: others may sign in on this device. An earlier version noted no call. */
type KeptSave = LiveSavePayload & Partial<CallOwner>;

const callIdOf = ({ callId, sessionId = '' }: KeptSave) => callId ?? sessionId;

const savedSessions = new Set<string | undefined>();
const inOrder = createTaskQueue();

/** The calls that run here, or are being saved. While a tab holds one, no other saves what it has kept of it. */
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

/** The kept calls that the service doesn't take. The next start asks it once more, and tells of them again. */
const refused = new Set<string>();
onUserChange(() => refused.clear());

/** Of each kept call whose user hears that it isn't in its chat yet. Ends once that is settled. */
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

/** A chat that was deleted during the call takes its words no more: they get one of their own. */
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

/** What has been said so far in a call that runs: an app that ends in the middle of it saves that at its next start. */
export function keepTurns(payload: LiveSavePayload, owner: CallOwner) {
  const { callId } = owner;
  if (!held.has(callId)) held.set(callId, hold(callId));
  return changeKept((kept) =>
    // It may have ended, and been saved, while this waited for its turn.
    held.has(callId) ? [...without(kept, callId), { ...payload, ...owner }] : kept,
  );
}

/** A call has ended. Never fails: what can't be saved now stays on the device, and the user hears of it. */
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
  // Whoever has signed out meanwhile finds it in its chat another day.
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

/** Posts the user's kept saves, and gives those that found their chat. The others stay. */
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
      // The tab that has let go of it a moment ago may have saved it.
      const chat = (await readKept()).some(isSame) ? await post(save) : null;
      if (chat) saved.push({ ...chat, isLate: true });
      await changeKept((now) => now.filter((other) => !isSame(other)));
    } catch (error) {
      // What was only lost, `keepSaving` tries again.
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

/** Tries what is kept now, when the app comes back, when the connection does, and every now and then. */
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
