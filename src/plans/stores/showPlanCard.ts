import type { CanvasController } from '@/canvas/stores/canvasController';
import { emitAppEvent, onAppEvent } from '@/services/appEvents';
import { publishBusy, releaseBusy } from '@/services/busyStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { discardUnsentOf } from '@/services/unsent';
import { tellUnsent } from '@/services/unsentWork';
import { onBackOnline } from '@/services/useNetworkStatus';
import { patch, type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import type { PlanPlace } from '../data/planCalls';
import { computeStepProgress, runIdOf } from '../data/run/runState';
import { followRun, lookForRun } from './followRun';
import { startKeepingPlanWords } from './keepPlanWords';
import { lateWordsOf, startKeepingLateAnswers, writtenOn } from './lateWords';
import {
  abortRequests,
  changeCard,
  createPlanCard,
  isEditable,
  type PlanCardSession,
  type PlanInput,
} from './planCard';
import { withReply } from './replyInCard';
import { joinCancel, startCountdowns } from './runControls';
import { startStepCanvas } from './stepCanvas';
import { begunQuestions, openedStep, openQuestionOf } from './stepQuestions';

/**
 * The cards that their user has seen, by their reply. Each stays: it knows what the service has taken since the
 * reply was read. `stop` ends what it does meanwhile.
 */
const cards = new Map<string, { card: PlanCardSession; shownTimes: number; stop?: Stop }>();
const keyOf = ({ chatId, messageId }: PlanPlace) => `${chatId} ${messageId}`;

/** The reply's card as it was left. */
export const planCardOf = (place: PlanPlace, input: PlanInput) =>
  cards.get(keyOf(place))?.card ?? createPlanCard(place, input);

/**
 * Keeps a card going while it is in view. What is under way goes on when it scrolls away or another chat is opened,
 * until the card has been seen again.
 */
export function showPlanCard(card: PlanCardSession, canvas: CanvasController | null): Stop {
  const key = card.messageId ? keyOf(card) : String(++lastUnnamed);
  const kept = cards.get(key);
  const life = kept?.card === card ? kept : { card, shownTimes: 0, stop: undefined };
  cards.set(key, life);
  life.shownTimes++;
  life.stop ??= startPlanCard(card);
  setShown(card, true);
  resendEdits(card);
  void joinCancel(card);
  void lookForRun(card);
  const stopCanvas = canvas ? startStepCanvas(card, canvas) : () => {};

  return () => {
    stopCanvas();
    life.shownTimes--;
    void card.saver.flush();
    if (life.shownTimes > 0) return;
    setShown(card, false);
    if (isUnfinished(card)) return;
    life.stop?.();
    life.stop = undefined;
    if (!card.messageId) cards.delete(key);
  };
}

let lastUnnamed = 0;

/** What a step has asked meanwhile opens now. A sheet doesn't come back by itself. */
const setShown = (card: PlanCardSession, isShown: boolean) =>
  changeCard(card, (state) => ({ isShown, sheet: null, ...openedStep({ ...state, isShown }) }));

/** What the user has changed or written, and the service doesn't have yet, waits until they are back. */
onUserChange(() => {
  for (const [key, life] of cards) {
    const { card } = life;
    const isKept = holdsUnsent(card);
    life.stop?.();
    life.stop = undefined;
    if (!isKept) cards.delete(key);
    else if (!isEditable(card)) life.card = withoutRun(card);
  }
});

/** Nobody can reach what was written on their cards any more, so it holds nobody up. */
onAppEvent('replies-gone', ({ chatId, messageIds, keep }) => {
  for (const [key, { card, stop }] of cards) {
    if (card.chatId !== chatId || (messageIds && !messageIds.includes(`${card.messageId}`))) continue;
    keep?.(writtenOn(card));
    stop?.();
    if (card.messageId) discardUnsentOf(card.messageId);
    cards.delete(key);
  }
});

/** With all that its user has written. The run is looked for anew. */
function withoutRun(card: PlanCardSession): PlanCardSession {
  const { expandedKey, questions, notes } = card.state.snapshot();
  const next = { ...createPlanCard(card, card.input.snapshot()), typed: card.typed };
  patch(next.state, { expandedKey, notes, questions: begunQuestions(questions) });
  return next;
}

function isUnfinished(card: PlanCardSession) {
  const { runState, isAmending } = card.state.snapshot();
  return runState === 'running' || isAmending || holdsUnsent(card);
}

/** Edits, or words. */
function holdsUnsent(card: PlanCardSession) {
  const { state, saver, typed } = card;
  const now = state.snapshot();
  const isTyped = [lateWordsOf(card), ...Object.values(typed)].some((words) => words.snapshot().trim());
  const isAnswering = Object.entries(now.questions).some(
    ([key, question]) =>
      openQuestionOf(now, key) && Object.values(question?.drafts ?? {}).some((draft) => draft?.text.trim()),
  );
  return saver.status.snapshot() !== 'idle' || isTyped || isAnswering;
}

function startPlanCard(card: PlanCardSession): Stop {
  return stopAll([
    startFollowingReply(card),
    startCountdowns(card),
    startKeepingLateAnswers(card),
    startKeepingPlanWords(card),
    startLookingForOvertaker(card),
    startPublishing(card),
    holdUpdatesWhileBusy(card),
    tellWhileUnsaved(card),
    lookAgainOnReturn(card),
    () => {
      abortRequests(card, 'stream', 'poll', 'lookup', 'amend');
      card.saver.rest();
    },
  ]);
}

/** Takes what is new in the reply. Whether a run that it tells of still goes on, only the service knows. */
const startFollowingReply = (card: PlanCardSession): Stop =>
  watch([card.input, card.state, card.saver.status], () => {
    const before = card.state.snapshot();
    const now = withReply(before, card.input.snapshot(), card.saver.status.snapshot());
    patch(card.state, now);
    if (now.runState !== before.runState) void lookForRun(card, now.runState === 'paused');
  });

/** What has come too late for an idle plan tells of a run elsewhere. */
const startLookingForOvertaker = (card: PlanCardSession): Stop =>
  watchValue(
    [card.typed.late],
    () => card.typed.late.snapshot(),
    (late) => {
      if (late && card.state.snapshot().runState === 'idle') void lookForRun(card);
    },
  );

/** Phones cut connections while the app is away, and what was lost may have reached the service all the same. */
function lookAgainOnReturn(card: PlanCardSession): Stop {
  function lookAgain() {
    resendEdits(card);
    // Perhaps by a tab that has closed since.
    void joinCancel(card);
    const state = card.state.snapshot();
    const runId = runIdOf(state);
    if (state.runState === 'running' && runId) followRun(card, runId);
    else void lookForRun(card);
  }
  return stopAll([onForegroundChange((isActive) => isActive && lookAgain()), onBackOnline(lookAgain)]);
}

/** While the plan is being amended, an older one mustn't be stored. */
function resendEdits({ saver, state }: PlanCardSession) {
  if (saver.status.snapshot() === 'unsaved' && !state.snapshot().isAmending) void saver.flush();
}

let lastBusy = 0;

/** A restart would cut the stream of a run or an amendment. */
const holdUpdatesWhileBusy = ({ state }: PlanCardSession): Stop =>
  watchValue(
    [state],
    () => state.snapshot().runState === 'running' || state.snapshot().isAmending,
    (isBusy) => {
      if (!isBusy) return;
      const source = `plan ${++lastBusy}`;
      publishBusy(source, { turnRunning: true });
      return () => releaseBusy(source);
    },
  );

/**
 * An edit goes on being sent once its card is seen again, so a restart holds it up. The device keeps the rest as well,
 * unless the card's reply has no id yet by which to find it again.
 */
const tellWhileUnsaved = (card: PlanCardSession): Stop =>
  watchValue(
    [card.saver.status, card.state, ...Object.values(card.typed)],
    () => card.saver.status.snapshot() !== 'idle' || (!card.messageId && holdsUnsent(card)),
    (isUnsaved) => {
      if (!isUnsaved) return;
      const source = `plan edits ${++lastBusy}`;
      const state = card.messageId ? 'sending' : 'unkept';
      tellUnsent(source, [{ kind: 'plan', owner: signedInUserId(), state }]);
      return () => tellUnsent(source, []);
    },
  );

/** For a voice call, which tells the user how the run is going. What the card shows at first is no news. */
function startPublishing({ state, chatId, messageId }: PlanCardSession): Stop {
  let told: string | undefined;
  return watch([state], () => {
    const { plan, outputs, runState, run } = state.snapshot();
    if (runState === 'running' && run?.status === 'starting') return;
    const status = runState === 'stopped' ? 'paused' : runState;
    const stepProgress = computeStepProgress(plan.steps, outputs);
    const { completed, currentStepTitle, failedStepTitle, needsInputStepTitle } = stepProgress;
    const before = told;
    told = [status, completed, currentStepTitle, failedStepTitle, needsInputStepTitle].join('|');
    if (!messageId || before === undefined || before === told) return;
    emitAppEvent('plan-run-state-changed', {
      chatId,
      messageId,
      status,
      planGoal: plan.goal.slice(0, 200) || null,
      stepProgress,
    });
  });
}
