import type { PlanRunStateEvent } from '@/services/appEvents';
import { type PlanDocument, type PlanStep, SYNTHESIS_STEP_KEY } from '../planDocument';
import { computeStaleKeys } from '../steps/stepOrder';
import type { StepOutputs, StepStatus } from './stepOutputs';

/**
 * The state of the plan, as the card shows it:
 * idle → running → completed, failed or paused
 * running → failed: also if the user has cancelled the run.
 * paused → running: the user has continued the run.
 * paused → stopped: the run can't continue, usually because the user has cancelled it.
 * running → stopped: the reply's text has an open question, but the run has ended.
 */
export type PlanCardRunState = PlanRunStateEvent['status'] | 'stopped';

/**
 * What the card knows about its run on the service. This stays until the next start.
 * starting → known: the service has reported the run's id.
 * starting, known → cancelling: the user has cancelled the run.
 */
export type CardRun =
  | {
      status: 'starting';
      /** The previous run, which the service may still report for a while. */
      previousId: string | null;
      /** Resolves to null if no id arrives. Undefined until the request is sent. */
      newId?: Promise<string | null>;
      isConnectionLost?: boolean;
    }
  | { status: 'known'; id: string }
  /** The service hasn't confirmed this yet. */
  | { status: 'cancelling' };

/** Returns null while the id isn't known. */
export const runIdOf = ({ run }: { run: CardRun | null }) => (run?.status === 'known' ? run.id : null);

export const previousRunId = ({ run }: { run: CardRun | null }) =>
  run?.status === 'starting' ? run.previousId : null;

/** "step_by_step": the run pauses after each step. */
export type PlanExecutionMode = 'auto' | 'step_by_step';

/** Where a run has paused: after the step `completedKey` and before `nextStepKey`. */
export type PlanPausePoint = {
  completedKey: string;
  nextStepKey: string;
  nextStepIndex: number;
  totalSteps: number;
};

export const isDone = (status: StepStatus) => status === 'completed' || status === 'skipped';

const statusesOf = (steps: PlanStep[], outputs: StepOutputs) =>
  steps.map(({ key }) => outputs[key]?.status ?? 'pending');

export const hasEndedWell = (steps: PlanStep[], outputs: StepOutputs) =>
  statusesOf(steps, outputs).every(isDone) && outputs[SYNTHESIS_STEP_KEY]?.status !== 'failed';

/** Guesses the card's first state from the outputs in the reply's text. */
export function deriveInitialRunState({ steps }: PlanDocument, outputs: StepOutputs): PlanCardRunState {
  if (Object.keys(outputs).length === 0) return 'idle';
  const statuses = statusesOf(steps, outputs);
  if (statuses.includes('failed') || outputs[SYNTHESIS_STEP_KEY]?.status === 'failed') return 'failed';
  if (hasEndedWell(steps, outputs)) return 'completed';
  if (statuses.includes('needs_input')) return 'running';
  return statuses.includes('completed') ? 'paused' : 'idle';
}

export function deriveInitialPausedState(plan: PlanDocument, outputs: StepOutputs): PlanPausePoint | null {
  if (deriveInitialRunState(plan, outputs) !== 'paused') return null;
  const { steps } = plan;
  const index = statusesOf(steps, outputs).findIndex((status) => !isDone(status));
  const [previous, next] = [steps[index - 1], steps[index]];
  return previous && next
    ? { completedKey: previous.key, nextStepKey: next.key, nextStepIndex: index, totalSteps: steps.length }
    : null;
}

/** Returns the index of the step from which a failed or stopped run can continue, or -1 if it has to start again. */
export function findResumeIndex({ steps }: PlanDocument, outputs: StepOutputs) {
  const stale = computeStaleKeys(steps, outputs);
  const index = steps.findIndex(({ key }) => !isDone(outputs[key]?.status ?? 'pending') || stale.has(key));
  return index > 0 ? index : -1;
}

/** Returns when the last step ended, by the service's clock. */
export const lastStepEndTime = (outputs: StepOutputs) =>
  Math.max(0, ...Object.values(outputs).map((output) => output?.ranAt ?? 0));

export const countCompleted = (steps: PlanStep[], outputs: StepOutputs) =>
  statusesOf(steps, outputs).filter((status) => status === 'completed').length;

export function computeStepProgress(
  steps: PlanStep[],
  outputs: StepOutputs,
): PlanRunStateEvent['stepProgress'] {
  const stepsWith = (status: StepStatus) => steps.filter(({ key }) => outputs[key]?.status === status);
  const completed = stepsWith('completed');
  const [waitingStep] = stepsWith('needs_input');
  return {
    completed: completed.length,
    total: steps.length,
    currentStepTitle: stepsWith('running')[0]?.title ?? null,
    lastCompletedStepTitle: completed.at(-1)?.title ?? null,
    failedStepTitle: stepsWith('failed')[0]?.title ?? null,
    needsInputStepTitle: waitingStep?.title ?? null,
    needsInputQuestion:
      (waitingStep && outputs[waitingStep.key]?.clarification?.questions[0]?.question) ?? null,
  };
}
