// What the user can do with a plan's run: start, cancel or reset it, answer its questions, and send it notes.

import { noteInstruction } from '@/chat/messages/stores/sentTexts';
import { currentIosUiText } from '@/i18n/uiText';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { mayHaveActed } from '@/services/makeOnce';
import { isRequestCancelled } from '@/services/requests';
import { patch, type Stop, stopAll, watchValue } from '@/services/watchStores';
import { PLAN_STEP_CLARIFY_AUTO_PROCEED_MS } from '@/turns/data/marks/planQuestions';
import type { AnswerDrafts, QuestionListResult } from '../data/questions/answerDrafts';
import { errorMessageOf, genericPlanError } from '../data/run/planErrors';
import { type PlanRun, submitPlanClarifyAnswers, submitPlanSteeringNote } from '../data/run/planRuns';
import { isDone, lastStepEndTime, type PlanExecutionMode, runIdOf } from '../data/run/runState';
import { mergeSteeringNotes } from '../data/run/steeringNotes';
import { changeOutput, failOpenSteps } from '../data/run/stepOutputs';
import { planTexts } from '../planTexts.copy';
import { cancelRun, findCancel } from './cancelledRuns';
import { executePlan } from './executePlan';
import { applyPlanRun, failRun, followRun, lookForRun } from './followRun';
import { withPolledSteps } from './liveRun';
import {
  changeCard,
  endRequests,
  type PlanCardSession,
  type PlanCardState,
  timeAfterEarlierRuns,
} from './planCard';
import { chooseExpandedStep, openQuestionsOf, type SeenQuestions, withExpandedStep } from './stepQuestions';

/** Runs the whole plan, or only the steps from `startAtKey`, to continue or retry. */
export function runPlan(
  card: PlanCardSession,
  executionMode: PlanExecutionMode = 'auto',
  startAtKey: string | null = null,
) {
  const { runState, isAmending } = card.state.snapshot();
  if (runState === 'running' || isAmending) return;
  haptics.mediumImpact();
  void executePlan(card, { executionMode, startAtKey });
}

/**
 * Runs the plan from this step on, in the last run's mode: if the user reviews each step before it runs, they also
 * review the steps after a retry.
 */
export const resumePlan = (card: PlanCardSession, startAtKey: string) =>
  runPlan(card, lastModeOf(card), startAtKey);

/** After a restart, only a pause shows that the user reviews each step. */
function lastModeOf({ state }: PlanCardSession) {
  const { runState, executionMode } = state.snapshot();
  return runState === 'paused' ? 'step_by_step' : executionMode;
}

export function retryFanoutItem(card: PlanCardSession, key: string, fanoutItemId: string) {
  const { runState, isAmending } = card.state.snapshot();
  if (runState === 'running' || isAmending || card.input.snapshot().isStreaming) return;
  void executePlan(card, { executionMode: lastModeOf(card), startAtKey: key, fanoutItemId });
}

/** Lets the user edit the plan again. The last run's results stay, as the next run may continue from them. */
export function resetRun(card: PlanCardSession) {
  haptics.lightImpact();
  endRequests(card, 'stream', 'poll', 'lookup');
  const ignoresRunsEndedBefore = timeAfterEarlierRuns(card);
  changeCard(card, ({ outputs }) => ({
    // A run that has ended may have left a question open.
    outputs: failOpenSteps(outputs, genericPlanError()),
    ignoresRunsEndedBefore,
    runState: 'idle',
    pause: null,
    error: null,
  }));
}

export async function cancelPlanRun(card: PlanCardSession) {
  haptics.lightImpact();
  const { run, pause } = card.state.snapshot();
  if (run?.status === 'cancelling') return;
  if (run?.status !== 'starting') {
    // Another device may have continued from the pause. With null, `cancelRun` looks up the new run.
    const runId = pause ? null : (run?.id ?? null);
    return showCancelling(card, cancelRun(card, Promise.resolve(runId)));
  }
  // The request hasn't been sent yet. `failRun` aborts it.
  if (!run.newId) return failRun(card, cancelledMessage());
  await showCancelling(card, cancelRun(card, run.newId, { previousId: run.previousId }));
}

/** The card shows a cancelled run as failed, with this as the error. */
const cancelledMessage = () => currentIosUiText(planTexts, 'Cancelled');

export async function showActiveCancellation(card: PlanCardSession) {
  const cancel = await findCancel(card);
  if (cancel && card.state.snapshot().run?.status !== 'cancelling') await showCancelling(card, cancel.ending);
}

async function showCancelling(card: PlanCardSession, ending: Promise<PlanRun | null>) {
  const { run: runBefore, pause } = card.state.snapshot();
  endRequests(card, 'poll', 'lookup');
  // If the run is just starting, its id will arrive with the stream.
  if (runBefore?.status !== 'starting') endRequests(card, 'stream');
  patch(card.state, { run: { status: 'cancelling' }, runState: 'running', pause: null, error: null });
  try {
    const run = await ending;
    endRequests(card, 'stream');
    patch(card.state, run ? stateAfterCancel(card, run) : { run: null });
    // A run that had paused between two steps is "stopped", not "failed".
    if (run?.status === 'completed') applyPlanRun(card, run);
    else if (pause) patch(card.state, { runState: 'stopped', executionMode: 'step_by_step' });
    else failRun(card, cancelledMessage());
  } catch (error) {
    if (isRequestCancelled(error)) return;
    console.warn('[PlanCard] The run can’t be cancelled:', error);
    patch(card.state, { run: runBefore, error: genericPlanError() });
    void lookForRun(card);
  }
}

function stateAfterCancel(card: PlanCardSession, { id, steps }: PlanRun): Partial<PlanCardState> {
  const doneSteps = Object.entries(steps).filter(([, { status }]) => isDone(status));
  return {
    run: { status: 'known', id },
    // Completed steps don't have to run again.
    outputs: withPolledSteps(card.state.snapshot().outputs, Object.fromEntries(doneSteps)),
    ignoresRunsEndedBefore: Math.max(timeAfterEarlierRuns(card), lastStepEndTime(steps)),
  };
}

export const toggleStep = (card: PlanCardSession, key: string) =>
  changeCard(card, (state) => withExpandedStep(state, state.expandedKey === key ? null : key));

function changeQuestion(
  card: PlanCardSession,
  key: string,
  change: (question: SeenQuestions) => Partial<SeenQuestions>,
) {
  changeCard(card, ({ seenQuestions }) => {
    const question = seenQuestions[key];
    return question
      ? { seenQuestions: { ...seenQuestions, [key]: { ...question, ...change(question) } } }
      : {};
  });
}

const setAnswerStatus = (card: PlanCardSession, key: string, answer: SeenQuestions['answer']) =>
  changeQuestion(card, key, () => ({ answer }));

/** Also ends the countdown, so that the user can take their time. */
export const changeStepDrafts = (
  card: PlanCardSession,
  key: string,
  change: (drafts: AnswerDrafts) => AnswerDrafts,
) =>
  changeQuestion(card, key, ({ drafts, answer }) => ({
    drafts: change(drafts),
    answer: answer.status === 'counting' ? { status: 'untimed' } : answer,
  }));

export const dismissClarifyCountdown = (card: PlanCardSession, key: string) =>
  setAnswerStatus(card, key, { status: 'untimed' });

/** The stream or a poll then updates the step. */
export async function answerStepClarification(
  card: PlanCardSession,
  key: string,
  { answers, skipAll }: QuestionListResult,
) {
  const { seenQuestions, outputs, ...state } = card.state.snapshot();
  const runId = runIdOf(state);
  if (seenQuestions[key]?.answer.status === 'sending') return;
  if (!runId) {
    const error = "This plan run is no longer active, so it can't take an answer.";
    return setAnswerStatus(card, key, { status: 'refused', error: currentIosUiText(planTexts, error) });
  }
  const clarificationBefore = outputs[key]?.clarification;
  setAnswerStatus(card, key, { status: 'sending' });
  for (const { answer } of answers) noteInstruction(card.chatId, answer);
  try {
    await submitPlanClarifyAnswers(runId, { stepKey: key, answers, skip: skipAll });
  } catch (error) {
    console.warn('[PlanCard] clarify submit failed:', error);
    const fallback = currentIosUiText(planTexts, "Couldn't send your answer. Tap to try again.");
    setAnswerStatus(card, key, { status: 'refused', error: errorMessageOf(error, fallback) });
    // The service may have received the answers all the same.
    if (mayHaveActed(error)) followIfRunning(card, runId);
    return;
  }

  // A poll that began before the answers were sent would show the questions again.
  if (runIdOf(card.state.snapshot()) === runId) endRequests(card, 'poll');
  changeCard(card, (state) => {
    if (runIdOf(state) !== runId || !clarificationBefore) return {};
    const questionsOfOtherSteps = { ...state.seenQuestions, [key]: undefined };
    // If the step has asked new questions, these stay.
    if (state.outputs[key]?.clarification !== clarificationBefore)
      return openQuestionsOf(state, key) ? {} : { seenQuestions: questionsOfOtherSteps };
    const clarification = {
      ...clarificationBefore,
      answers,
      status: skipAll ? 'skipped' : 'answered',
    } as const;
    const next = changeOutput(state.outputs, key, () => ({ clarification, answeredAt: Date.now() }));
    return {
      outputs: next,
      ...chooseExpandedStep({ ...state, outputs: next, seenQuestions: questionsOfOtherSteps }),
    };
  });
  followIfRunning(card, runId);
}

function followIfRunning(card: PlanCardSession, runId: string) {
  const state = card.state.snapshot();
  if (runIdOf(state) === runId && state.runState === 'running') followRun(card, runId);
}

/**
 * Continues with the default answers when the time for a step's questions has run out. A page in the background
 * doesn't, because the user may be answering on another page.
 */
export const startCountdowns = (card: PlanCardSession): Stop =>
  stopAll([startTicking(card), onForegroundChange((isActive) => isActive && restartCountdowns(card))]);

function restartCountdowns(card: PlanCardSession) {
  const until = Date.now() + PLAN_STEP_CLARIFY_AUTO_PROCEED_MS;
  for (const { key } of countingSteps(card)) setAnswerStatus(card, key, { status: 'counting', until });
}

/** Compares the time on each tick, because a busy device skips ticks. */
const startTicking = (card: PlanCardSession): Stop =>
  watchValue(
    [card.state],
    () => countingSteps(card).length > 0,
    (isCounting) => {
      if (!isCounting) return;
      const ticker = setInterval(() => {
        for (const { key, until } of countingSteps(card)) {
          if (isInForeground() && Date.now() >= until)
            void answerStepClarification(card, key, { answers: [], skipAll: true });
        }
      }, 250);
      return () => clearInterval(ticker);
    },
  );

function countingSteps({ state }: PlanCardSession) {
  const cardState = state.snapshot();
  if (runIdOf(cardState) === null || cardState.runState !== 'running') return [];
  return Object.entries(cardState.seenQuestions).flatMap(([key, question]) =>
    question?.answer.status === 'counting' && openQuestionsOf(cardState, key)
      ? [{ key, until: question.answer.until }]
      : [],
  );
}

/** Returns an error message, or null on success. */
export async function sendSteeringNote(card: PlanCardSession, runId: string, text: string) {
  noteInstruction(card.chatId, text);
  try {
    const storedNotes = await submitPlanSteeringNote(runId, text, card.state.snapshot().notes);
    changeCard(card, (state) =>
      runIdOf(state) === runId ? { notes: mergeSteeringNotes(state.notes, storedNotes) } : {},
    );
    haptics.lightImpact();
    return null;
  } catch (error) {
    console.warn('[PlanCard] steer failed:', error);
    return errorMessageOf(error, currentIosUiText(planTexts, "Couldn't queue your note."));
  }
}
