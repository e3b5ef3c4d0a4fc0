import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { mayHaveActed } from '@/services/makeOnce';
import { isRequestCancelled } from '@/services/requests';
import { patch, type Stop, stopAll, watchValue } from '@/services/watchStores';
import { PLAN_STEP_CLARIFY_AUTO_PROCEED_MS } from '@/turns/data/marks/planQuestions';
import type { AnswerDrafts, QuestionListResult } from '../data/questions/answerDrafts';
import { genericPlanError, messageOf } from '../data/run/planErrors';
import { type PlanRun, submitPlanClarifyAnswers, submitPlanSteeringNote } from '../data/run/planRuns';
import { isDone, lastEndOf, type PlanExecutionMode, runIdOf } from '../data/run/runState';
import { mergeSteeringNotes } from '../data/run/steeringNotes';
import { changeOutput } from '../data/run/stepOutputs';
import { planTexts } from '../planTexts.copy';
import { cancelRun, findCancel } from './cancelledRuns';
import { executePlan } from './executePlan';
import { applyPlanRun, failRun, followRun, lookForRun } from './followRun';
import { withReading } from './liveRun';
import {
  abortRequests,
  changeCard,
  type PlanCardSession,
  type PlanCardState,
  restartTimeOf,
} from './planCard';
import { openedStep, openQuestionOf, type SeenQuestion, withStepOpen } from './stepQuestions';

/** Runs the whole plan, or from one step on: to resume, to go on after a pause, or to retry. */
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

export function retryFanoutItem(card: PlanCardSession, key: string, fanoutItemId: string) {
  const { runState, isAmending } = card.state.snapshot();
  if (runState === 'running' || isAmending || card.input.snapshot().isStreaming) return;
  void executePlan(card, { executionMode: 'auto', startAtKey: key, fanoutItemId });
}

export function resetRun(card: PlanCardSession) {
  haptics.lightImpact();
  abortRequests(card, 'stream', 'poll', 'lookup');
  const restartedAt = restartTimeOf(card);
  patch(card.state, { outputs: {}, restartedAt, runState: 'idle', pause: null, error: null });
}

/** Of a run that works, or that waits after a step. The card says so until the service has confirmed it. */
export async function cancelPlanRun(card: PlanCardSession) {
  haptics.lightImpact();
  const { run, pause } = card.state.snapshot();
  if (run?.status === 'cancelling') return;
  if (run?.status !== 'starting') {
    // From a pause another device may have gone on, in a run of its own.
    const runId = pause ? null : (run?.id ?? null);
    return followCancel(card, cancelRun(card, Promise.resolve(runId)));
  }
  // The service has never heard of it.
  if (!run.answer) return failRun(card, cancelled());
  await followCancel(card, cancelRun(card, run.answer, { before: run.before }));
}

const cancelled = () => currentCopy(getUiMessages)['actions.cancel'];

/** For a card that comes up while its run is being cancelled. */
export async function joinCancel(card: PlanCardSession) {
  const cancel = await findCancel(card);
  if (cancel && card.state.snapshot().run?.status !== 'cancelling') await followCancel(card, cancel.ending);
}

async function followCancel(card: PlanCardSession, ending: Promise<PlanRun | null>) {
  const { run: before, pause } = card.state.snapshot();
  abortRequests(card, 'poll', 'lookup');
  // The stream of a start has yet to tell the run's id.
  if (before?.status !== 'starting') abortRequests(card, 'stream');
  patch(card.state, { run: { status: 'cancelling' }, runState: 'running', pause: null, error: null });
  try {
    const run = await ending;
    abortRequests(card, 'stream');
    patch(card.state, run ? endOf(card, run) : { run: null });
    if (run?.status === 'completed') applyPlanRun(card, run);
    else if (pause) patch(card.state, { runState: 'stopped' });
    else failRun(card, cancelled());
  } catch (error) {
    if (isRequestCancelled(error)) return;
    console.warn('[PlanCard] The run can’t be cancelled:', error);
    patch(card.state, { run: before, error: genericPlanError() });
    void lookForRun(card);
  }
}

function endOf(card: PlanCardSession, { id, steps }: PlanRun): Partial<PlanCardState> {
  const done = Object.entries(steps).filter(([, { status }]) => isDone(status));
  return {
    run: { status: 'running', id },
    // What it has done until then isn't to be done again.
    outputs: withReading(card.state.snapshot().outputs, Object.fromEntries(done), false),
    // What the reply tells of it is no news, even if the plan is being edited by then.
    restartedAt: Math.max(restartTimeOf(card), lastEndOf(steps)),
  };
}

export const toggleStep = (card: PlanCardSession, key: string) =>
  changeCard(card, (state) => withStepOpen(state, state.expandedKey === key ? null : key));

function changeQuestion(
  card: PlanCardSession,
  key: string,
  change: (question: SeenQuestion) => Partial<SeenQuestion>,
) {
  changeCard(card, ({ questions }) => {
    const question = questions[key];
    return question ? { questions: { ...questions, [key]: { ...question, ...change(question) } } } : {};
  });
}

const setAnswer = (card: PlanCardSession, key: string, answer: SeenQuestion['answer']) =>
  changeQuestion(card, key, () => ({ answer }));

/** Whoever has begun to answer may take their time. */
export const changeStepDrafts = (
  card: PlanCardSession,
  key: string,
  change: (drafts: AnswerDrafts) => AnswerDrafts,
) =>
  changeQuestion(card, key, ({ drafts, answer }) => ({
    drafts: change(drafts),
    answer: answer.status === 'counting' ? { status: 'held' } : answer,
  }));

export const dismissClarifyCountdown = (card: PlanCardSession, key: string) =>
  setAnswer(card, key, { status: 'held' });

/** The step's own status is moved on by the stream or the poll. */
export async function answerStepClarification(
  card: PlanCardSession,
  key: string,
  { answers, skipAll }: QuestionListResult,
) {
  const { questions, outputs, ...state } = card.state.snapshot();
  const runId = runIdOf(state);
  if (questions[key]?.answer.status === 'sending') return;
  if (!runId) {
    const error = "This plan run is no longer active, so it can't take an answer.";
    return setAnswer(card, key, { status: 'refused', error: currentIosUiText(planTexts, error) });
  }
  const asked = outputs[key]?.clarification;
  setAnswer(card, key, { status: 'sending' });
  try {
    await submitPlanClarifyAnswers(runId, { stepKey: key, answers, skip: skipAll });
  } catch (error) {
    console.warn('[PlanCard] clarify submit failed:', error);
    const otherwise = currentIosUiText(planTexts, "Couldn't send your answer. Tap to try again.");
    setAnswer(card, key, { status: 'refused', error: messageOf(error, otherwise) });
    // The answer may have arrived all the same.
    if (mayHaveActed(error)) followIfRunning(card, runId);
    return;
  }

  // A reading from before the answer would ask again.
  if (runIdOf(card.state.snapshot()) === runId) abortRequests(card, 'poll');
  changeCard(card, (state) => {
    if (runIdOf(state) !== runId || !asked) return {};
    const others = { ...state.questions, [key]: undefined };
    // The step may have gone on by now, or be at its next question.
    if (state.outputs[key]?.clarification !== asked)
      return openQuestionOf(state, key) ? {} : { questions: others };
    const clarification = { ...asked, answers, status: skipAll ? 'skipped' : 'answered' } as const;
    const next = changeOutput(state.outputs, key, () => ({ clarification, answeredAt: Date.now() }));
    return { outputs: next, ...openedStep({ ...state, outputs: next, questions: others }) };
  });
  followIfRunning(card, runId);
}

function followIfRunning(card: PlanCardSession, runId: string) {
  const state = card.state.snapshot();
  if (runIdOf(state) === runId && state.runState === 'running') followRun(card, runId);
}

/**
 * Sends the answer that the user gives by letting the time run out. A page that nobody looks at leaves the questions to
 * the one where they are being answered, and its time begins anew.
 */
export const startCountdowns = (card: PlanCardSession): Stop =>
  stopAll([startTicking(card), onForegroundChange((isActive) => isActive && countAnew(card))]);

function countAnew(card: PlanCardSession) {
  const until = Date.now() + PLAN_STEP_CLARIFY_AUTO_PROCEED_MS;
  for (const { key } of countingSteps(card)) setAnswer(card, key, { status: 'counting', until });
}

/** It goes by the clock: a busy device leaves out ticks. */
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
  const shown = state.snapshot();
  if (runIdOf(shown) === null || shown.runState !== 'running') return [];
  return Object.entries(shown.questions).flatMap(([key, question]) =>
    question?.answer.status === 'counting' && openQuestionOf(shown, key)
      ? [{ key, until: question.answer.until }]
      : [],
  );
}

/** Tells why the note wasn't taken, or null. */
export async function sendSteeringNote(card: PlanCardSession, runId: string, text: string) {
  try {
    const taken = await submitPlanSteeringNote(runId, text, card.state.snapshot().notes);
    changeCard(card, (state) =>
      runIdOf(state) === runId ? { notes: mergeSteeringNotes(state.notes, taken) } : {},
    );
    haptics.lightImpact();
    return null;
  } catch (error) {
    console.warn('[PlanCard] steer failed:', error);
    return messageOf(error, currentIosUiText(planTexts, "Couldn't queue your note."));
  }
}
