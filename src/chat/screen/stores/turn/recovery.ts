import { pickInterruptedHarnessRun, pickRecoverableHarnessRun } from '@/chat/activity/data/runSelection';
import { askForArrival, findOutgoing, isFresh, outbox } from '@/chat/messages/stores/outbox';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { isJustMade } from '@/services/justMade';
import { pollUntil } from '@/services/timing';
import { onBackOnline } from '@/services/useNetworkStatus';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { LAG_MS } from '@/services/writeMemory';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import type { HarnessRunSummary } from '@/turns/data/turnTypes';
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
  forgetRetries,
  isBusy,
  letGoOfStream,
  MOST_RESENDS,
  moveTurn,
  noteInTurn,
  noteResend,
  noteRetry,
  noteSign,
  runningOf,
  type Turn,
  turnOf,
} from './turn';

const WATCHDOG_TICK_MS = 3000;
const SILENCE_MS = 15_000;
/** Retries in vain make the pauses longer, up to so many times. */
const LONGEST_PAUSE = 4;
/** A connection that has held for so long is worth another at once. */
const GOOD_CONNECTION_MS = 10_000;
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
function rejoin(chat: ChatSession, turn: Turn, runId: string, chatId: string) {
  if (turn.endedRun && runningOf(chat)?.status === 'interrupted')
    return endForgottenRun(chat, turn, new Error('The run has ended.'));
  joinRun(chat, turn, runId);
  const hasEnded = (run: HarnessRunSummary) => run.runId === runId && run.status !== 'running';
  listHarnessRuns(chatId).then(
    (runs) => noteInTurn(turn, { endedRun: runs.find(hasEnded) }),
    () => {},
  );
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
  noteResend(turn);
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
    recoverOnceOnline(chat),
    watchValue(
      [chat.turn],
      () => turnOf(chat),
      (turn) => turn && stopAll([guardTurn(chat, turn), () => joinWhatRefused(chat, turn)]),
    ),
    // Another device may have begun it meanwhile, and its run may wait for an answer.
    onForegroundChange((isActive) => isActive && void joinRunOfOpenedChat(chat)),
    watchValue(
      [chat.conversation, outbox],
      () => storedChatIdOf(chat) && [visitOf(chat).key, ...outgoingIn(storedChatIdOf(chat))].join(),
      () => void joinRunOfOpenedChat(chat),
    ),
  ]);

function recoverOnceOnline(chat: ChatSession): Stop {
  let isLineBack = false;
  function recover() {
    const running = runningOf(chat);
    // A recovery that began without the line fails first.
    if (running?.status === 'recovering') return;
    const isMeant = isLineBack && running?.status === 'interrupted';
    isLineBack = false;
    if (!isMeant) return;
    forgetRetries(running.turn);
    void recoverInterruptedTurn(chat);
  }
  return stopAll([
    onBackOnline(() => {
      isLineBack = true;
      recover();
    }),
    chat.turn.subscribe(recover),
  ]);
}

function guardTurn(chat: ChatSession, turn: Turn): Stop {
  const isInterrupted = () => runningOf(chat)?.status === 'interrupted';
  const recover = () => void recoverInterruptedTurn(chat);
  // A run that was found has only just been joined.
  let followedUp = { at: turn.parcel ? 0 : Date.now(), resends: 0 };
  let leftAt: number | null = null;

  // A connection that keeps breaking waits for the watchdog, and isn't tried in a tight circle.
  const stopWatchingLoss = chat.turn.subscribe(() => {
    const isSoon = Date.now() - followedUp.at < GOOD_CONNECTION_MS && followedUp.resends === turn.resends;
    if (isSoon || !isInterrupted()) return;
    followedUp = { at: Date.now(), resends: turn.resends };
    if (isInForeground()) recover();
  });

  const watchdog = setInterval(() => {
    const pause = SILENCE_MS * Math.min(turn.retries + 1, LONGEST_PAUSE);
    if (!isInterrupted() || Date.now() - turn.lastSignAt <= pause) return;
    noteRetry(turn);
    recover();
  }, WATCHDOG_TICK_MS);

  const stopWatchingApp = onForegroundChange((isActive) => {
    if (!isActive) {
      leftAt ??= Date.now();
      return;
    }
    const wasAwayLong = leftAt !== null && Date.now() - leftAt > SHORT_ABSENCE_MS;
    leftAt = null;
    // A phone may tell only now that the connection has died.
    followedUp.at = 0;
    forgetRetries(turn);
    noteSign(turn);
    if (wasAwayLong || isInterrupted()) recover();
  });

  return stopAll([stopWatchingLoss, stopWatchingApp, () => clearInterval(watchdog)]);
}

/** Where the service doesn't take a message, another device's run may be in its way, and wait for its user. */
function joinWhatRefused(chat: ChatSession, { parcel }: Turn) {
  if (findOutgoing(parcel?.message.id)?.status === 'unsent') void joinRunOfOpenedChat(chat);
}

/** A message that was sent before the chat was left begins its run while the chat is open again. */
const outgoingIn = (chatId: string | null) =>
  outbox
    .snapshot()
    .filter((message) => message.chatId === chatId && message.status === 'sending')
    .map(({ id }) => id);

async function joinRunOfOpenedChat(chat: ChatSession) {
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
    if (isStillIdle()) attachHarnessRun(chat, run.runId, run.messageId);
  } catch (error) {
    console.warn('[ChatHomeScreen] Failed to check for active runs:', error);
  }
}
