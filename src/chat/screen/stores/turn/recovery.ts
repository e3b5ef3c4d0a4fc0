import { pickInterruptedHarnessRun, pickRecoverableHarnessRun } from '@/chat/activity/data/runSelection';
import { askForArrival, findOutgoing, isFresh, outbox } from '@/chat/messages/stores/outbox';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { isJustMade } from '@/services/justMade';
import { pollUntil } from '@/services/timing';
import { onBackOnline } from '@/services/useNetworkStatus';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { LAG_MS } from '@/services/writeMemory';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import type { ChatSession } from '../chatSession';
import { chatIdOf, storedChatIdOf, visitOf } from '../conversation/conversation';
import { takeStoredChat } from '../conversation/sync';
import type { Parcel } from '../send/parcel';
import { openStream } from '../send/sendSteps';
import { recoverAgentTurn } from './agentRecovery';
import { confirmRun, runIn } from './confirmRun';
import { endTurn } from './endTurn';
import { attachHarnessRun, joinRun } from './joinRun';
import { endForgottenRun, returnLostAnswer } from './outcomes';
import { createStreamCallbacks } from './streamCallbacks';
import {
  followStream,
  isBusy,
  letGoOfStream,
  MOST_RESENDS,
  moveTurn,
  noteInTurn,
  runningOf,
  type Turn,
  turnOf,
} from './turn';

/** A connection that has held for so long is worth another at once. One that keeps breaking isn't tried in a circle. */
const GOOD_CONNECTION_MS = 10_000;
const RETRY_MS = 15_000;
/** A connection outlives so short a stay in the background. */
const SHORT_ABSENCE_MS = 4000;

/** Finds the run of the turn and follows it again. May be called at any time. */
export async function recoverInterruptedTurn(chat: ChatSession) {
  const running = runningOf(chat);
  const chatId = chatIdOf(chat);
  if (!chatId || (running?.status !== 'streaming' && running?.status !== 'interrupted')) return;
  const { turn } = running;
  const runId = running.runId ?? turn.stream?.getRunId() ?? null;
  if (turn.kind === 'harness' && runId) return rejoin(chat, turn, runId, chatId);

  letGoOfStream(turn);
  moveTurn(chat, { status: 'recovering', runId });
  if (turn.kind === 'agent') return recoverAgentTurn(chat, turn, chatId, runId);

  const state = chat.turn.snapshot();
  const run = await findRunOfSend(chatId, turn);
  if (chat.turn.snapshot() !== state) return;
  if (run) joinRun(chat, turn, run.runId);
  else if (run === undefined) moveTurn(chat, { status: 'interrupted' });
  else if (turn.parcel?.answer) returnLostAnswer(chat, turn.parcel.answer);
  else if (turn.parcel) await settleLostMessage(chat, turn, turn.parcel);
  else endTurn(chat, 'unsent');
}

/**
 * Only the run's stream tells what it did beside its text. Where that of an ended run breaks off, it would be read again
 * for ever: the stored reply takes its place.
 */
async function rejoin(chat: ChatSession, turn: Turn, runId: string, chatId: string) {
  if (turn.endedRun) return endForgottenRun(chat, turn, new Error('The run has ended.'));
  joinRun(chat, turn, runId);
  const runs = await listHarnessRuns(chatId).catch(() => []);
  noteInTurn(turn, { endedRun: runs.find((run) => run.runId === runId && run.status !== 'running') });
}

/** The service tells of no run. It forgets those that have ended, but not their messages. */
async function settleLostMessage(chat: ChatSession, turn: Turn, parcel: Parcel) {
  const state = chat.turn.snapshot();
  const isThere = await askForArrival(parcel.message);
  if (chat.turn.snapshot() !== state) return;
  if (isThere === undefined) moveTurn(chat, { status: 'interrupted' });
  else if (isThere) {
    confirmRun(chat, turn, { chatId: parcel.message.chatId, runId: null });
    await endForgottenRun(chat, turn, new Error('The run has been forgotten.'));
  } else if (turn.resends < MOST_RESENDS && isFresh(parcel.message)) sendOnceMore(chat, turn, parcel);
  else endTurn(chat, 'unsent');
}

/** Its user was told that it waits for a connection. */
function sendOnceMore(chat: ChatSession, turn: Turn, parcel: Parcel) {
  noteInTurn(turn, { followedUpAt: 0, resends: turn.resends + 1 });
  // A harness knows the conversation.
  followStream(chat, turn, openStream(parcel, [], createStreamCallbacks(chat, turn, false)));
}

/** Null when the service knows of none; undefined when it couldn't be asked. */
async function findRunOfSend(chatId: string, { replyId, startedAt }: Turn) {
  const anchor = { assistantMessageId: replyId, startedAt };
  const find = async () => pickInterruptedHarnessRun(await listHarnessRuns(chatId), anchor) ?? null;
  try {
    // A turn whose connection broke at once may only just be beginning.
    return await pollUntil(find, { isDone: Boolean, intervalMs: 1500, maxReadings: 2 });
  } catch (error) {
    console.warn('[ChatHomeScreen] harness resume lookup failed:', error);
  }
}

/** Decides when a turn is recovered, and when a run is joined that works without this screen. */
export const startRecovery = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.turn],
      () => turnOf(chat),
      (turn) => turn && guardTurn(chat, turn),
    ),
    // Another device may have begun it meanwhile, and its run may wait for an answer.
    onForegroundChange((isActive) => isActive && void joinRunOfOpenedChat(chat)),
    watchValue(
      [chat.conversation, outbox],
      () => storedChatIdOf(chat) && [visitOf(chat).key, ...outgoingIn(storedChatIdOf(chat))].join(),
      () => void joinRunOfOpenedChat(chat),
    ),
  ]);

function guardTurn(chat: ChatSession, turn: Turn): Stop {
  const isInterrupted = () => runningOf(chat)?.status === 'interrupted';
  const recover = () => void recoverInterruptedTurn(chat);
  let retry: ReturnType<typeof setTimeout> | undefined;
  let leftAt: number | null = null;

  function tryAgain() {
    noteInTurn(turn, { followedUpAt: Date.now() });
    recover();
  }

  function followUp() {
    clearTimeout(retry);
    if (!isInterrupted()) return;
    const isSoon = Date.now() - turn.followedUpAt < GOOD_CONNECTION_MS;
    if (isSoon || !isInForeground()) retry = setTimeout(tryAgain, RETRY_MS);
    else tryAgain();
  }

  /** What broke off without a line, or with the app away, says nothing of the run's stream. */
  function comeBack(wasAwayLong = false) {
    noteInTurn(turn, { followedUpAt: 0, endedRun: undefined });
    if (wasAwayLong || isInterrupted()) recover();
  }

  return stopAll([
    chat.turn.subscribe(followUp),
    () => clearTimeout(retry),
    // Where the service hasn't taken a message, another device's run may be in its way, and wait for its user.
    () => findOutgoing(turn.parcel?.message.id)?.status === 'unsent' && void joinRunOfOpenedChat(chat),
    onBackOnline(() => comeBack()),
    onForegroundChange((isActive) => {
      const awaySince = leftAt ?? Date.now();
      leftAt = isActive ? null : awaySince;
      // A phone may tell only now that the connection has died.
      if (isActive) comeBack(Date.now() - awaySince > SHORT_ABSENCE_MS);
    }),
  ]);
}

/** A message that was sent before the chat was left begins its run while the chat is open again. */
const outgoingIn = (chatId: string | null) =>
  outbox
    .snapshot()
    .filter((message) => message.chatId === chatId && message.status === 'sending')
    .map(({ id }) => id);

/** Gives the run that it has joined. */
export async function joinRunOfOpenedChat(chat: ChatSession) {
  const visit = visitOf(chat);
  const chatId = storedChatIdOf(chat);
  const isStillIdle = () => visit === visitOf(chat) && !isBusy(chat);
  if (!chatId || !isStillIdle()) return;
  try {
    const find = async () =>
      pickRecoverableHarnessRun(
        await listHarnessRuns(chatId),
        visit.settledRunIds,
        chat.call.snapshot().voiceActiveTask?.runId,
      );
    const run = await pollUntil(find, {
      isDone: (found) => Boolean(found) || !isStillIdle(),
      intervalMs: 1500,
      timeoutMs: (await isJustMade(runIn(chatId))) ? LAG_MS : 0,
    });
    if (!run || !isStillIdle()) return;
    // Nothing stored gets into the list while a turn runs, so the message that the run answers comes first.
    await takeStoredChat(chat, chatId).catch(() => {});
    if (!isStillIdle()) return;
    attachHarnessRun(chat, run.runId, run.messageId);
    return run;
  } catch (error) {
    console.warn('[ChatHomeScreen] Failed to check for active runs:', error);
  }
}
