import type { CanvasController } from '@/canvas/stores/canvasController';
import { emitAppEvent, onAppEvent } from '@/services/appEvents';
import { publishBusy, releaseBusy } from '@/services/busyStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { discardUnsentForms } from '@/services/unsent';
import { reportUnsentWork } from '@/services/unsentWork';
import { onBackOnline } from '@/services/useNetworkStatus';
import { patch, type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import type { ReplyIds } from '../data/planCalls';
import { computeStepProgress, runIdOf } from '../data/run/runState';
import { followRun, lookForRun } from './followRun';
import { lateTextOf, startMovingLateAnswers, unsentTextOn } from './lateText';
import {
  changeCard,
  createPlanCard,
  endRequests,
  isEditable,
  type PlanCardSession,
  type PlanInput,
} from './planCard';
import { withReply } from './replyInCard';
import { showActiveCancellation, startCountdowns } from './runControls';
import { startStepCanvas } from './stepCanvas';
import { chooseExpandedStep, openQuestionsOf, questionsWithoutCountdown } from './stepQuestions';
import { startStoringUnsentWork } from './storeUnsentWork';

/**
 * The cards that the user has seen, by their reply. They may be newer than the loaded reply. `viewCount` is how often a
 * card is on the screen. `stop` is set while it is active.
 */
const cards = new Map<string, { card: PlanCardSession; viewCount: number; stop?: Stop }>();
const keyOf = ({ chatId, messageId }: ReplyIds) => `${chatId} ${messageId}`;

export const planCardOf = (replyIds: ReplyIds, input: PlanInput) =>
  cards.get(keyOf(replyIds))?.card ?? createPlanCard(replyIds, input);

/** Stops when the card leaves the view, unless something is unfinished then. */
export function keepPlanCardUpToDate(card: PlanCardSession, canvas: CanvasController | null): Stop {
  const key = card.messageId ? keyOf(card) : String(++cardsWithoutId);
  const knownEntry = cards.get(key);
  // Replaces another card of the same reply.
  const entry = knownEntry?.card === card ? knownEntry : { card, viewCount: 0, stop: undefined };
  cards.set(key, entry);
  entry.viewCount++;
  entry.stop ??= startPlanCard(card);
  setShown(card, true);
  resendEdits(card);
  void showActiveCancellation(card);
  void lookForRun(card);
  const stopCanvas = canvas ? startStepCanvas(card, canvas) : () => {};

  return () => {
    stopCanvas();
    entry.viewCount--;
    void card.saver.flush();
    if (entry.viewCount > 0) return;
    setShown(card, false);
    if (isUnfinished(card)) return;
    entry.stop?.();
    entry.stop = undefined;
    if (!card.messageId) cards.delete(key);
  };
}

let cardsWithoutId = 0;

/** Also closes the card's sheet, and expands a step that has asked something. */
const setShown = (card: PlanCardSession, isShown: boolean) =>
  changeCard(card, (state) => ({ isShown, sheet: null, ...chooseExpandedStep({ ...state, isShown }) }));

/** After a sign-out, keeps cards with unsent edits or text until their user signs in again. */
onUserChange(() => {
  for (const [key, entry] of cards) {
    const { card } = entry;
    const isKept = hasUnsentWork(card);
    entry.stop?.();
    entry.stop = undefined;
    if (!isKept) cards.delete(key);
    // Forgets the run, because it may end before the user signs in again.
    else if (!isEditable(card)) entry.card = withoutRun(card);
  }
});

/** The user can't reach the text on a deleted reply's card, so it must not count as unsaved work. */
onAppEvent('replies-deleted', ({ chatId, messageIds, keep }) => {
  for (const [key, { card, stop }] of cards) {
    if (card.chatId !== chatId || (messageIds && !messageIds.includes(`${card.messageId}`))) continue;
    // `keep` adds the user's text to the message that they are writing in the chat.
    keep?.(unsentTextOn(card));
    stop?.();
    if (card.messageId) discardUnsentForms(card.messageId);
    cards.delete(key);
  }
});

/** Keeps what the user has written. The new card looks for the run again. */
function withoutRun(card: PlanCardSession): PlanCardSession {
  const { expandedKey, seenQuestions, notes } = card.state.snapshot();
  const next = { ...createPlanCard(card, card.input.snapshot()), typed: card.typed };
  patch(next.state, { expandedKey, notes, seenQuestions: questionsWithoutCountdown(seenQuestions) });
  return next;
}

function isUnfinished(card: PlanCardSession) {
  const { runState, isAmending } = card.state.snapshot();
  return runState === 'running' || isAmending || hasUnsentWork(card);
}

function hasUnsentWork(card: PlanCardSession) {
  const { state, saver, typed } = card;
  const cardState = state.snapshot();
  // Late text also includes notes that a run hasn't used.
  const hasTypedText = [lateTextOf(card), ...Object.values(typed)].some((field) => field.snapshot().trim());
  const hasTypedAnswer = Object.entries(cardState.seenQuestions).some(
    ([key, question]) =>
      openQuestionsOf(cardState, key) &&
      Object.values(question?.drafts ?? {}).some((draft) => draft?.text.trim()),
  );
  return saver.status.snapshot() !== 'idle' || hasTypedText || hasTypedAnswer;
}

function startPlanCard(card: PlanCardSession): Stop {
  return stopAll([
    startMergingReply(card),
    startCountdowns(card),
    startMovingLateAnswers(card),
    startStoringUnsentWork(card),
    startLookingForOtherRuns(card),
    startPublishingProgress(card),
    delayUpdatesWhileBusy(card),
    reportUnsavedWork(card),
    checkRunOnReturn(card),
    () => {
      endRequests(card, 'stream', 'poll', 'lookup', 'amend');
      card.saver.pause();
    },
  ]);
}

/** Updates the card when its reply changes. Only the service knows whether the reply's run is still active. */
const startMergingReply = (card: PlanCardSession): Stop =>
  watch([card.input, card.state, card.saver.status], () => {
    const before = card.state.snapshot();
    const next = withReply(before, card.input.snapshot(), card.saver.status.snapshot());
    patch(card.state, next);
    // In the reply's text, a new run looks paused or running, and the service may not return it yet.
    const mayBeNew = next.runState === 'paused' || next.runState === 'running';
    if (next.runState !== before.runState) void lookForRun(card, mayBeNew);
  });

/** When an edit has come too late although the card shows no run, another device must have started one. */
const startLookingForOtherRuns = (card: PlanCardSession): Stop =>
  watchValue(
    [card.typed.late],
    () => card.typed.late.snapshot(),
    (late) => {
      if (late && card.state.snapshot().runState === 'idle') void lookForRun(card);
    },
  );

/** Checks the run again, because phones close connections in the background. */
function checkRunOnReturn(card: PlanCardSession): Stop {
  function check() {
    resendEdits(card);
    // Another browser tab may have cancelled the run, and then been closed.
    void showActiveCancellation(card);
    const state = card.state.snapshot();
    const runId = runIdOf(state);
    if (state.runState === 'running' && runId) followRun(card, runId);
    else void lookForRun(card);
  }
  return stopAll([onForegroundChange((isActive) => isActive && check()), onBackOnline(check)]);
}

/** Sends unsaved edits again, except while the assistant amends the plan, as they would replace its result. */
function resendEdits({ saver, state }: PlanCardSession) {
  if (saver.status.snapshot() === 'unsaved' && !state.snapshot().isAmending) void saver.flush();
}

let lastSourceNumber = 0;

/** Delays updates of the app, because a restart would interrupt the stream. */
const delayUpdatesWhileBusy = ({ state }: PlanCardSession): Stop =>
  watchValue(
    [state],
    () => state.snapshot().runState === 'running' || state.snapshot().isAmending,
    (isBusy) => {
      if (!isBusy) return;
      const source = `plan ${++lastSourceNumber}`;
      publishBusy(source, { turnRunning: true });
      return () => releaseBusy(source);
    },
  );

/**
 * Reports unsaved work, which delays a restart. Edits always count, because they are only sent while their card is
 * active. Other text is stored on the device, unless its reply has no id yet.
 */
const reportUnsavedWork = (card: PlanCardSession): Stop =>
  watchValue(
    [card.saver.status, card.state, ...Object.values(card.typed)],
    () => card.saver.status.snapshot() !== 'idle' || (!card.messageId && hasUnsentWork(card)),
    (isUnsaved) => {
      if (!isUnsaved) return;
      const source = `plan edits ${++lastSourceNumber}`;
      const state = card.messageId ? 'sending' : 'inMemory';
      reportUnsentWork(source, [{ kind: 'plan', owner: signedInUserId(), state }]);
      return () => reportUnsentWork(source, []);
    },
  );

/** Publishes the progress of the run for voice calls, but not the card's first state. */
function startPublishingProgress({ state, chatId, messageId }: PlanCardSession): Stop {
  let published: string | undefined;
  return watch([state], () => {
    const { plan, outputs, runState, run } = state.snapshot();
    if (runState === 'running' && run?.status === 'starting') return;
    // Voice calls don't distinguish these two.
    const status = runState === 'stopped' ? 'paused' : runState;
    const stepProgress = computeStepProgress(plan.steps, outputs);
    const { completed, currentStepTitle, failedStepTitle, needsInputStepTitle } = stepProgress;
    const lastPublished = published;
    published = [status, completed, currentStepTitle, failedStepTitle, needsInputStepTitle].join('|');
    if (!messageId || lastPublished === undefined || lastPublished === published) return;
    emitAppEvent('plan-run-state-changed', {
      chatId,
      messageId,
      status,
      planGoal: plan.goal.slice(0, 200) || null,
      stepProgress,
    });
  });
}
