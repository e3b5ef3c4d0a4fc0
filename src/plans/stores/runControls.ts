import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import { withStep } from '../data/planDocument';
import type { QuestionListResult } from '../data/questions/answerDrafts';
import { messageOf } from '../data/run/planErrors';
import { requestPlanRunCancel, submitPlanClarifyAnswers, submitPlanSteeringNote } from '../data/run/planRuns';
import type { PlanExecutionMode } from '../data/run/runState';
import { mergeSteeringNotes } from '../data/run/steeringNotes';
import { changeOutput } from '../data/run/stepOutputs';
import { planTexts } from '../planTexts.copy';
import { executePlan } from './executePlan';
import { failRun, followRun } from './followRun';
import { abortRequests, changeCard, type PlanCardSession } from './planCard';

/** Runs the whole plan, or from one step on: to resume, to go on after a pause, or to retry. */
export function runPlan(
  card: PlanCardSession,
  executionMode: PlanExecutionMode = 'auto',
  startAtKey: string | null = null,
) {
  const { plan, runState } = card.state.snapshot();
  if (runState === 'running') return;
  haptics.mediumImpact();
  void executePlan(card, { plan, executionMode, startAtKey });
}

export function retryFanoutItem(card: PlanCardSession, key: string, itemId: string) {
  const { plan, runState } = card.state.snapshot();
  if (runState === 'running' || card.input.snapshot().isStreaming) return;
  void executePlan(card, {
    plan: withStep(plan, key, { fanout_only: [itemId] }),
    executionMode: 'auto',
    startAtKey: key,
  });
  // The service stores the plan that it runs, and the next run is to make all items again.
  card.saver.save(plan);
}

export function resetRun(card: PlanCardSession) {
  haptics.lightImpact();
  abortRequests(card, 'stream', 'poll', 'lookup');
  patch(card.state, { outputs: {}, runState: 'idle', pause: null, error: null });
}

export function stopAfterPause(card: PlanCardSession) {
  haptics.lightImpact();
  abortRequests(card, 'stream', 'poll', 'lookup');
  patch(card.state, { pause: null, runState: 'completed' });
}

/** The card stops at once, whatever the service answers. */
export function cancelPlanRun(card: PlanCardSession) {
  haptics.lightImpact();
  failRun(card, currentCopy(getUiMessages)['actions.cancel']);
  const { runId } = card.state.snapshot();
  if (runId) requestPlanRunCancel(runId).catch(() => {});
}

export const dismissClarifyCountdown = (card: PlanCardSession, key: string) =>
  changeCard(card, ({ heldCountdowns }) => ({ heldCountdowns: [...heldCountdowns, key] }));

const setAnswerError = (card: PlanCardSession, key: string, error?: string) =>
  changeCard(card, ({ answerErrors }) => ({ answerErrors: { ...answerErrors, [key]: error } }));

/** The step's own status is moved on by the stream or the poll. */
export async function answerStepClarification(
  card: PlanCardSession,
  key: string,
  { answers, skipAll }: QuestionListResult,
) {
  const { runId, answeringKey } = card.state.snapshot();
  if (answeringKey === key) return;
  setAnswerError(card, key);
  patch(card.state, { answeringKey: key });
  try {
    if (!runId)
      throw new Error(
        currentIosUiText(planTexts, "This plan run is no longer active, so it can't take an answer."),
      );
    const asked = card.state.snapshot().outputs[key]?.clarification;
    await submitPlanClarifyAnswers(runId, { stepKey: key, answers, skip: skipAll });

    const state = card.state.snapshot();
    if (state.runId !== runId || state.runState !== 'running') return;
    // The step may be at its next question by now.
    if (asked && state.outputs[key]?.clarification === asked) {
      const clarification = { ...asked, answers, status: skipAll ? 'skipped' : 'answered' } as const;
      patch(card.state, { outputs: changeOutput(state.outputs, key, () => ({ clarification })) });
    }
    if (card.isShown) followRun(card, runId);
  } catch (error) {
    console.warn('[PlanCard] clarify submit failed:', error);
    setAnswerError(
      card,
      key,
      messageOf(error, currentIosUiText(planTexts, "Couldn't send your answer. Tap to try again.")),
    );
    dismissClarifyCountdown(card, key);
  } finally {
    if (card.state.snapshot().answeringKey === key) patch(card.state, { answeringKey: null });
  }
}

/** Tells why the note wasn't taken, or null. */
export async function sendSteeringNote(card: PlanCardSession, runId: string, text: string) {
  try {
    const taken = await submitPlanSteeringNote(runId, text);
    changeCard(card, (state) =>
      state.runId === runId ? { notes: mergeSteeringNotes(state.notes, taken) } : {},
    );
    haptics.lightImpact();
    return null;
  } catch (error) {
    console.warn('[PlanCard] steer failed:', error);
    return messageOf(error, currentIosUiText(planTexts, "Couldn't queue your note."));
  }
}
