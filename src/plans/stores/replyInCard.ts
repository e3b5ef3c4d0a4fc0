import { replaceEqualDeep } from '@tanstack/react-query';
import { isSamePlan, type PlanDocument, SYNTHESIS_STEP_KEY } from '../data/planDocument';
import { genericPlanError } from '../data/run/planErrors';
import { deriveInitialPausedState, deriveInitialRunState, lastStepEndTime } from '../data/run/runState';
import type { StepOutputs } from '../data/run/stepOutputs';
import { type StoredPlan, withStoredResults } from '../data/storedPlan';
import type { PlanCardState } from './planCard';
import type { SavingStatus } from './planSaver';

/**
 * Merges a reply into the state of its card. The reply's text can be older than what the card knows, so it never
 * replaces a newer plan, or what the user is doing.
 */
export function withReply(state: PlanCardState, reply: StoredPlan, saving: SavingStatus): PlanCardState {
  const { runState, isAmending, sheet } = state;
  const outputs = withStoredResults(state.outputs, reply.stepOutputs);
  const isBusy = runState === 'running' || isAmending || saving !== 'idle' || sheet?.kind === 'editor';
  if (isBusy) return { ...state, outputs };

  const isNewRun = hasLaterRun(state, reply);
  const next = isNewRun ? { ...state, ...lastRunOf(reply) } : { ...state, outputs };
  // After a run, the card keeps the plan that ran, as the results belong to it.
  return isNewRun || runState === 'idle' ? withPlan(next, reply.plan) : next;
}

const lastRunOf = ({ plan, stepOutputs: outputs, planError }: StoredPlan) => ({
  outputs,
  runState: deriveInitialRunState(plan, outputs),
  pause: deriveInitialPausedState(plan, outputs),
  error: planError && genericPlanError(),
});

/**
 * Shows the reply's plan, unless it is outdated. For example, `sentPlans` is [A, B]: the service has B by now, so a
 * reply with A is outdated.
 */
function withPlan(state: PlanCardState, plan: PlanDocument): PlanCardState {
  // `replaceEqualDeep` returns the old plan if the new one is equal.
  if (replaceEqualDeep(state.replyPlan, plan) === state.replyPlan) return state;
  const position = state.sentPlans.findLastIndex((sent) => isSamePlan(sent, plan));
  const sentPlans = state.sentPlans.slice(position + 1);
  const isOutdated = position >= 0 && sentPlans.length > 0;
  const next = { ...state, replyPlan: plan, sentPlans };
  return isOutdated ? next : { ...next, storedPlan: plan, plan: replaceEqualDeep(state.plan, plan) };
}

/**
 * Whether the reply has results of a run that the card doesn't know: the card has never had any, or the reply's last
 * step ended later than the card's last run.
 */
function hasLaterRun({ plan, outputs, ignoresRunsEndedBefore }: PlanCardState, { stepOutputs }: StoredPlan) {
  const statusOf = (all: StepOutputs, key: string) => all[key]?.status ?? 'pending';
  const keys = [...plan.steps.map(({ key }) => key), SYNTHESIS_STEP_KEY, ...Object.keys(stepOutputs)];
  // A plan that has run again elsewhere can have the same statuses, but has later times.
  const hasNewResult = keys.some(
    (key) =>
      statusOf(outputs, key) !== statusOf(stepOutputs, key) ||
      (stepOutputs[key]?.ranAt ?? 0) > (outputs[key]?.ranAt ?? Infinity),
  );
  const end = lastStepEndTime(stepOutputs);
  const knowsNoRun = ignoresRunsEndedBefore === 0 && Object.keys(outputs).length === 0;
  return hasNewResult && (knowsNoRun || end > Math.max(ignoresRunsEndedBefore, lastStepEndTime(outputs)));
}
