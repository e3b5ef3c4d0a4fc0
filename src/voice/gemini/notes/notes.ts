import { ALL_MEETINGS_ID } from '@/chat/data/chatScope';
import { hasStatus } from '@/services/apiErrors';
import type { Stop } from '@/services/watchStores';
import { meetingIdsOf, projectIdsOf } from '@/voice/engine/liveConversation';
import type { LiveContextUpdate } from '@/voice/engine/liveVoice';
import { awaitReply, isIdle } from '../dialoguePhase';
import { type Call, type Gemini, isOpen, send } from '../gemini';
import { clientTurn } from '../messages/clientMessages';
import {
  enqueueInjection,
  type InjectionChannel,
  type InjectionNote,
  takeInjections,
  withdrawInjection,
} from './injectionQueue';

// Tells the voice model what happens in the app during a call. Notes wait until nobody speaks, as they interrupt the
// model. It should say "spoken" notes, and only know "silent" ones. "context" notes describe the user's selection.

const CHECK_INTERVAL_MS = 100;
const QUIET_MS = 300;
/** When to describe the selection again after a failed request. */
const RETRY_MS = 10_000;

export function queueNote(
  call: Call | null,
  channel: InjectionChannel,
  text: string,
  about?: InjectionNote['about'],
  onSent?: InjectionNote['onSent'],
) {
  if (call) call.noteQueue = enqueueInjection(call.noteQueue, { channel, text, about, onSent });
}

export function withdrawNote(call: Call | null, about: InjectionNote['about']) {
  if (call) call.noteQueue = withdrawInjection(call.noteQueue, about);
}

export function sendNotesWhenQuiet(gemini: Gemini, call: Call): Stop {
  const { clock } = gemini.world;
  let quietSince: number | null = null;

  return clock.every(CHECK_INTERVAL_MS, () => {
    const { link } = gemini;
    if (!link || !isOpen(gemini) || !isIdle(link)) {
      quietSince = null;
      return;
    }
    sendDeferredContext(gemini, call);
    quietSince = call.noteQueue.notes.length > 0 ? (quietSince ?? clock.now()) : null;
    if (quietSince === null || clock.now() - quietSince < QUIET_MS) return;
    const { batches, notesToSay, remaining } = takeInjections(call.noteQueue);
    const turnComplete = batches.some((batch) => batch.turnComplete);
    send(
      gemini,
      clientTurn(
        batches.map(({ text }) => text),
        { turnComplete },
      ),
    );
    call.noteQueue = remaining;
    // If the model doesn't say these notes, `setPhase` queues them again.
    if (turnComplete) awaitReply(gemini, link);
    link.notesToSay = notesToSay;
    for (const { onSent } of notesToSay) onSent?.();
    quietSince = null;
  });
}

const distinct = (...lists: (string[] | undefined)[]) => [
  ...new Set(lists.flatMap((ids) => ids ?? []).filter(Boolean)),
];

/** Without `pending`, only removes repeated and empty ids. */
const mergePendingContextUpdates = (pending: LiveContextUpdate | null, update: LiveContextUpdate) => ({
  projectIds: distinct(pending?.projectIds, update.projectIds),
  meetingIds: distinct(pending?.meetingIds, update.meetingIds),
  needsScopeSync: Boolean(pending?.needsScopeSync || update.needsScopeSync),
});

/**
 * Describes the added contexts (`projectIds`) and meetings to the model, and before that the whole selection if it
 * needs that (`needsScopeSync`).
 */
export async function addContext(gemini: Gemini, update: LiveContextUpdate) {
  const { call } = gemini;
  await call?.updateScope(() => updateScope(gemini, call, update));
}

async function updateScope(gemini: Gemini, call: Call, update: LiveContextUpdate) {
  const { state, world } = gemini;
  // While this update waited for the one before, the user may have begun another call.
  if (gemini.call !== call) return;
  const { projectIds, meetingIds, needsScopeSync } = mergePendingContextUpdates(null, update);
  const hasAdditions = projectIds.length + meetingIds.length > 0;
  if (!isOpen(gemini) || state.snapshot().isModelSpeaking) {
    // Waits until the link is open and the model has finished. It then gets the whole selection, which may have
    // changed again.
    call.deferredContext = mergePendingContextUpdates(call.deferredContext, {
      ...update,
      needsScopeSync: needsScopeSync || hasAdditions,
    });
    return;
  }
  if (!call.sessionId && !hasAdditions) return;

  const { conversation } = call;
  const selectedMeetingIds = distinct(meetingIdsOf(conversation));
  const selection = {
    sessionProjectIds: distinct(projectIdsOf(conversation)),
    sessionMeetingIds: selectedMeetingIds.filter((id) => id !== ALL_MEETINGS_ID),
    searchAllMeetings: selectedMeetingIds.includes(ALL_MEETINGS_ID),
    selectedMeetingPeople: conversation.selectedMeetingPeople,
  };
  const fetchContext = async (added: LiveContextUpdate) => {
    const { sessionId, sessionScopeToken } = call;
    const response = await world.service.fetchGeminiLiveContext({
      sessionId,
      sessionScopeToken,
      ...added,
      ...selection,
    });
    // A reconnect may have begun a new session with its own token.
    if (response.sessionScopeToken && call.sessionId === sessionId)
      call.sessionScopeToken = response.sessionScopeToken;
    queueNote(call, 'context', response.contextText ?? '');
  };

  try {
    // Without additions, the response describes the whole selection.
    if (needsScopeSync && call.sessionId) await fetchContext({});
    if (hasAdditions) await fetchContext({ projectIds, meetingIds });
    call.needsNewTools =
      !call.options.suppressRetrievalTools &&
      ((selection.sessionProjectIds.length > 0 && !call.tools.searchContexts) ||
        (selectedMeetingIds.length > 0 && !call.tools.searchMeetings));
  } catch (error) {
    console.warn('[GeminiLive] Failed to add context:', error);
    const retry = () => void addContext(gemini, { needsScopeSync: true });
    if (!hasStatus(error, 403, 404)) call.stops.push(world.clock.after(RETRY_MS, retry));
  }
}

function sendDeferredContext(gemini: Gemini, call: Call) {
  const update = call.deferredContext;
  call.deferredContext = null;
  if (update) void addContext(gemini, update);
}
