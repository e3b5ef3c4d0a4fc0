/*
 * Gives the model texts that the user didn't say, without talking over anyone. Notes collect in
 * `call.notes`, and a timer sends them once the conversation is quiet. Changed contexts and
 * meetings take the same path: `addContext` fetches their text from the service and queues it as a
 * note. A change that comes while the model is speaking waits in `call.deferredContext` until
 * `addDeferredContext` takes it up.
 */
import { ALL_MEETINGS_ID } from '@/chat/data/chatScope';
import type { Stop } from '@/services/watchStores';
import { type Call, type Gemini, isOpen, send } from '../gemini/gemini';
import type { LiveContextUpdate } from '../liveVoice';
import { clientTurn } from '../messages/clientMessages';
import { enqueueInjection, type InjectionChannel, takeInjections } from './injectionQueue';

const CHECK_INTERVAL_MS = 100;
const AFTER_SPEECH_MS = 600;
const QUIET_MS = 300;

/** Outside a call nobody would hear it. */
export function queueNote(call: Call | null, channel: InjectionChannel, text: string) {
  if (call) call.notes = enqueueInjection(call.notes, { channel, text });
}

/**
 * Quiet means an open socket, nobody speaking or being waited for, no speech left to play and no
 * tool running, with the last speech at least `AFTER_SPEECH_MS` ago.
 */
function isQuiet({ link, state, world }: Gemini) {
  const { isModelSpeaking, isWaiting } = state.snapshot();
  if (!link?.socket?.isOpen() || isModelSpeaking || isWaiting || link.playback.isDraining()) return false;
  const isMidExchange = link.hasUserFloor || link.isAwaitingReply || link.runningTools.size > 0;
  return !isMidExchange && world.clock.now() - link.lastSpeechAt >= AFTER_SPEECH_MS;
}

/** Sends what is queued whenever the conversation has been quiet for a moment. */
export function keepSendingNotes(gemini: Gemini, call: Call): Stop {
  const { clock } = gemini.world;
  // Start of the current quiet spell, or null. If the last speech was at 0 ms, a check at 600 ms
  // starts the spell, and the check at 900 ms sends.
  let quietSince: number | null = null;

  return clock.every(CHECK_INTERVAL_MS, () => {
    // Any check that finds noise or an empty queue starts the count again.
    quietSince = call.notes.notes.length > 0 && isQuiet(gemini) ? (quietSince ?? clock.now()) : null;
    if (!gemini.link || quietSince === null || clock.now() - quietSince < QUIET_MS) return;
    const { batches, remaining } = takeInjections(call.notes);
    // All batches go out as one turn, so a single batch that wants a reply makes the whole turn
    // ask for one.
    const turnComplete = batches.some((batch) => batch.turnComplete);
    send(
      gemini,
      clientTurn(
        batches.map(({ text }) => text),
        { turnComplete },
      ),
    );
    // While a reply is awaited, `isQuiet` is false, which holds back the remaining notes.
    gemini.link.isAwaitingReply = turnComplete;
    call.notes = remaining;
    quietSince = null;
  });
}

/**
 * Joins the lists without duplicates or empty ids, in the order of first appearance.
 */
const distinct = (...lists: (string[] | undefined)[]) => [
  ...new Set(lists.flatMap((ids) => ids ?? []).filter(Boolean)),
];

/**
 * Nothing is lost by merging: ids `a` and then `a`, `b` give `a`, `b`, and one request for a sync
 * is enough to keep it.
 */
const mergePendingContextUpdates = (pending: LiveContextUpdate | null, update: LiveContextUpdate) => ({
  projectIds: distinct(pending?.projectIds, update.projectIds),
  meetingIds: distinct(pending?.meetingIds, update.meetingIds),
  needsScopeSync: Boolean(pending?.needsScopeSync || update.needsScopeSync),
});

/** Tells the model of contexts and meetings that came or went. Never fails. */
export async function addContext(gemini: Gemini, update: LiveContextUpdate) {
  const { call, scope, state, world } = gemini;
  if (!call || !isOpen(gemini)) return;
  // Merging with nothing fills in missing lists and removes duplicates.
  const { projectIds, meetingIds, needsScopeSync } = mergePendingContextUpdates(null, update);
  const hasIds = projectIds.length + meetingIds.length > 0;
  // Without a session there is no selection to sync, but added ids can still be fetched.
  if (!call.sessionId && !hasIds) return;
  if (state.snapshot().isModelSpeaking) {
    call.deferredContext = mergePendingContextUpdates(call.deferredContext, {
      ...update,
      needsScopeSync: needsScopeSync || hasIds,
    });
    return;
  }

  const selectedMeetingIds = distinct(scope.meetings.map(({ id }) => id));
  // `ALL_MEETINGS_ID` stands for every meeting and isn't the id of one, so it is sent as a flag
  // instead.
  const selection = {
    sessionProjectIds: distinct(scope.projectIds),
    sessionMeetingIds: selectedMeetingIds.filter((id) => id !== ALL_MEETINGS_ID),
    searchAllMeetings: selectedMeetingIds.includes(ALL_MEETINGS_ID),
    selectedMeetingPeople: scope.people,
  };
  const fetchContext = async (added: LiveContextUpdate) => {
    // Read anew for each request, so the second one uses a token that the first has brought.
    const { sessionId, sessionScopeToken } = call;
    const answer = await world.service.fetchGeminiLiveContext({
      sessionId,
      sessionScopeToken,
      ...added,
      ...selection,
    });
    // A reconnect may have brought another session, with a token of its own.
    if (answer.sessionScopeToken && call.sessionId === sessionId)
      call.sessionScopeToken = answer.sessionScopeToken;
    queueNote(call, 'context', answer.contextText ?? '');
  };

  try {
    // The whole selection goes first, then what was added. If the first request fails, the second
    // isn't made.
    if (needsScopeSync && call.sessionId) await fetchContext({});
    if (hasIds) await fetchContext({ projectIds, meetingIds });
  } catch (error) {
    console.warn('[GeminiLive] Failed to add context:', error);
  }
}

/** Takes up what came while the model was speaking. */
export function addDeferredContext(gemini: Gemini) {
  const { call } = gemini;
  const update = call?.deferredContext;
  if (!update) return;
  call.deferredContext = null;
  gemini.world.clock.after(QUIET_MS, () => {
    // Another call may have begun during the delay, and this update isn't meant for it. If the
    // model is speaking again, `addContext` defers the update once more.
    if (gemini.call === call) void addContext(gemini, update);
  });
}
