import { pickInterruptedHarnessRun, pickRecoverableHarnessRun } from '@/chat/activity/data/runSelection';
import { checkDelivery, findOutgoing, isRecentEnoughToSend, outbox } from '@/chat/messages/stores/outbox';
import { hasMouse } from '@/services/device/input/focusOnDesktop';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { wasJustCreated } from '@/services/justCreated';
import { pollUntil } from '@/services/timing';
import { onBackOnline } from '@/services/useNetworkStatus';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import type { ChatSession } from '../chatSession';
import { chatIdOf, messageList, storedChatIdOf, visitOf } from '../conversation/conversation';
import { showStoredChat } from '../conversation/sync';
import type { Parcel } from '../send/parcel';
import { completeScope, openStream } from '../send/sendSteps';
import { recoverAgentTurn, watchAgentRun } from './agentRecovery';
import { endTurn } from './endTurn';
import { attachHarnessRun, joinRun } from './joinRun';
import { endWithStoredReply, returnLostAnswer } from './outcomes';
import { recordDelivery, runKeyOf } from './recordDelivery';
import { createStreamCallbacks } from './streamCallbacks';
import {
  abortStream,
  activeTurnOf,
  activeTurnStateOf,
  followStream,
  isBusy,
  isRunning,
  MAX_RESENDS,
  setTurnState,
  type Turn,
  updateTurn,
} from './turn';

// When a turn's stream is lost, this joins its run (the service's work on the turn) again. An unknown run is looked up
// by its reply's id. If the service has neither the run nor the message, the message is sent again. An agent's run is
// polled instead.

/** If a connection breaks within this time after the last attempt, the next attempt waits. */
const RETRY_AT_ONCE_AFTER_MS = 10_000;
const RETRY_MS = 15_000;
/** A stream survives a shorter stay in the background. */
const SHORT_ABSENCE_MS = 4000;

/** Finds the turn's run and joins it again. Can be called at any time. */
export async function recoverInterruptedTurn(chat: ChatSession) {
  const running = activeTurnStateOf(chat);
  const chatId = chatIdOf(chat);
  if (!chatId || (running?.status !== 'streaming' && running?.status !== 'interrupted')) return;
  const { turn } = running;
  const runId = running.runId ?? turn.stream?.getRunId() ?? null;
  if (turn.kind === 'harness' && runId) return rejoin(chat, turn, runId, chatId);

  abortStream(turn);
  setTurnState(chat, { status: 'recovering', runId });
  if (turn.kind === 'agent') return recoverAgentTurn(chat, turn, chatId, runId);

  const state = chat.turn.snapshot();
  const run = await findRunOfTurn(chatId, turn);
  if (chat.turn.snapshot() !== state) return;
  // Null: the service has no such run. Undefined: it can't be reached. `parcel.answer`: the message answers the
  // assistant's questions.
  if (run) joinRun(chat, turn, run.runId);
  else if (run === undefined) setTurnState(chat, { status: 'interrupted' });
  else if (turn.parcel?.answer) returnLostAnswer(chat, turn.parcel.answer);
  else if (turn.parcel) await handleMissingRun(chat, turn, turn.parcel);
  else endTurn(chat, 'unsent');
}

/**
 * Joins the run's stream again, even after the run has ended, as the stored reply is only text. If that stream breaks
 * off as well, the next call uses the stored reply.
 */
async function rejoin(chat: ChatSession, turn: Turn, runId: string, chatId: string) {
  if (turn.endedRun) return endWithStoredReply(chat, turn, new Error('The run has ended.'));
  joinRun(chat, turn, runId);
  const runs = await listHarnessRuns(chatId).catch(() => []);
  updateTurn(turn, { endedRun: runs.find((run) => run.runId === runId && run.status !== 'running') });
}

/** The service forgets old runs, but keeps their messages. */
async function handleMissingRun(chat: ChatSession, turn: Turn, parcel: Parcel) {
  const state = chat.turn.snapshot();
  const isDelivered = await checkDelivery(parcel.message);
  if (chat.turn.snapshot() !== state) return;
  if (isDelivered === undefined) setTurnState(chat, { status: 'interrupted' });
  else if (isDelivered) {
    recordDelivery(chat, turn, { chatId: parcel.message.chatId, runId: null });
    await endWithStoredReply(chat, turn, new Error('The run has been forgotten.'));
  } else if (turn.resends < MAX_RESENDS && isRecentEnoughToSend(parcel.message)) {
    await completeScope(parcel);
    if (chat.turn.snapshot() === state) resend(chat, turn, parcel);
  } else endTurn(chat, 'unsent');
}

/**
 * Doesn't ask the user, who was told that the message is waiting for a connection. After `lastRetryAt: 0`, the next
 * attempt needn't wait.
 */
function resend(chat: ChatSession, turn: Turn, parcel: Parcel) {
  updateTurn(turn, { lastRetryAt: 0, resends: turn.resends + 1 });
  // `[]`: the service has the earlier messages.
  const isJoined = false;
  followStream(chat, turn, openStream(parcel, [], createStreamCallbacks(chat, turn, isJoined)));
}

async function findRunOfTurn(chatId: string, { replyId, startedAt }: Turn) {
  const anchor = { assistantMessageId: replyId, startedAt };
  const find = async () => pickInterruptedHarnessRun(await listHarnessRuns(chatId), anchor) ?? null;
  try {
    // Right after its start, the run may not be listed yet. So look twice.
    return await pollUntil(find, { isDone: Boolean, intervalMs: 1500, maxReadings: 2 });
  } catch (error) {
    console.warn('[ChatHomeScreen] harness resume lookup failed:', error);
  }
}

/** Recovers the running turn. Between turns, joins a run that the service has for the chat. */
export const startRecovery = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.turn],
      () => activeTurnOf(chat),
      (turn) => turn && keepConnected(chat, turn),
    ),
    // Another device may have started a run meanwhile.
    onForegroundChange((isActive) => isActive && void joinRunOfOpenedChat(chat)),
    watchValue(
      [chat.conversation, outbox],
      () => storedChatIdOf(chat) && [visitOf(chat).key, ...outgoingIn(storedChatIdOf(chat))].join(),
      () => void joinRunOfOpenedChat(chat),
    ),
    watchValue(
      [chat.conversation, chat.turn, messageList(chat)],
      () => (isRunning(chat) ? null : unansweredIdIn(chat)),
      (messageId) => void (messageId && watchAgentOfOpenedChat(chat)),
    ),
  ]);

function keepConnected(chat: ChatSession, turn: Turn): Stop {
  const isInterrupted = () => activeTurnStateOf(chat)?.status === 'interrupted';
  const recover = () => void recoverInterruptedTurn(chat);
  let retry: ReturnType<typeof setTimeout> | undefined;
  let leftAt: number | null = null;

  function tryAgain() {
    updateTurn(turn, { lastRetryAt: Date.now() });
    recover();
  }

  function retryWhenInterrupted() {
    clearTimeout(retry);
    if (!isInterrupted()) return;
    const hasJustRetried = Date.now() - turn.lastRetryAt < RETRY_AT_ONCE_AFTER_MS;
    if (hasJustRetried || !isInForeground()) retry = setTimeout(tryAgain, RETRY_MS);
    else tryAgain();
  }

  function reconnect(mayBeLost = false) {
    updateTurn(turn, { lastRetryAt: 0, endedRun: undefined });
    if (mayBeLost || isInterrupted()) recover();
  }

  return stopAll([
    chat.turn.subscribe(retryWhenInterrupted),
    () => clearTimeout(retry),
    // Not a clean-up: at the turn's end, its message may be unsent because another device's run is active. Join that
    // run.
    () => findOutgoing(turn.parcel?.message.id)?.status === 'unsent' && void joinRunOfOpenedChat(chat),
    onBackOnline(() => reconnect()),
    onForegroundChange((isActive) => {
      const awaySince = leftAt ?? Date.now();
      leftAt = isActive ? null : awaySince;
      // Phones may report only now that the connection was lost in the background. Computers keep it, and Chrome reports
      // at once if it was lost because they slept. An agent's stream can't be joined again, so don't end it needlessly.
      const mayBeLost = Date.now() - awaySince > SHORT_ABSENCE_MS && !(turn.kind === 'agent' && hasMouse());
      if (isActive) reconnect(mayBeLost);
    }),
  ]);
}

/** The chat's messages that are still being sent. Their run may start after the user has come back. */
const outgoingIn = (chatId: string | null) =>
  outbox
    .snapshot()
    .filter((message) => message.chatId === chatId && message.status === 'sending')
    .map(({ id }) => id);

/** Returns the id of the last message if the service has it, but no reply to it. Leaves out the captions of a call. */
function unansweredIdIn(chat: ChatSession) {
  const last = chat.messages.getMessages().at(-1);
  return last?.role === 'user' && !last.outgoing && !last.liveMetadata ? last.id : null;
}

/** An agent may still be working on the reply. Its run can't be joined, only watched. */
async function watchAgentOfOpenedChat(chat: ChatSession) {
  const { visit, chatId, hasBusyAgent } = chat.conversation.snapshot();
  if (!chatId || hasBusyAgent) return;
  const isNewRun = await wasJustCreated(runKeyOf(chatId));
  if (visit !== visitOf(chat)) return;
  await watchAgentRun(chat, { runId: null, mayAppearUntil: isNewRun ? Date.now() + STALE_FOR_MS : 0 });
}

export async function joinRunOfOpenedChat(chat: ChatSession) {
  const visit = visitOf(chat);
  const chatId = storedChatIdOf(chat);
  const isStillIdle = () => visit === visitOf(chat) && !isBusy(chat);
  if (!chatId || !isStillIdle()) return;
  try {
    const find = async () =>
      // Runs that have ended here (`settledRunIds`) don't count. During a voice task, only its run does.
      pickRecoverableHarnessRun(
        await listHarnessRuns(chatId),
        visit.settledRunIds,
        chat.call.snapshot().voiceActiveTask?.runId,
      );
    const run = await pollUntil(find, {
      isDone: (found) => Boolean(found) || !isStillIdle(),
      intervalMs: 1500,
      // A new run may not be listed yet.
      timeoutMs: (await wasJustCreated(runKeyOf(chatId))) ? STALE_FOR_MS : 0,
    });
    if (!run || !isStillIdle()) return;
    // Load the user's message first, as nothing stored is added to the list during a turn.
    await showStoredChat(chat, chatId).catch(() => {});
    if (!isStillIdle()) return;
    attachHarnessRun(chat, run.runId, run.messageId);
    return run;
  } catch (error) {
    console.warn('[ChatHomeScreen] Failed to check for active runs:', error);
  }
}
