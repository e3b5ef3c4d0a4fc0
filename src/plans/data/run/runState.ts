import type { PlanRunStateEvent } from '@/services/appEvents';
import { type PlanDocument, type PlanStep, SYNTHESIS_STEP_KEY } from '../planDocument';
import { computeStaleKeys } from '../steps/stepOrder';
import type { StepOutputs, StepStatus } from './stepOutputs';

/** "stopped": the user didn't want the steps after a pause. */
export type PlanCardRunState = PlanRunStateEvent['status'] | 'stopped';

/** What the card knows of its run on the service. One that has ended stays until the next start. */
export type CardRun =
  | {
      /** The service hasn't spoken of it yet. */
      status: 'starting';
      /** The run before it. A service that reads late may still tell of that one. */
      before: string | null;
      /** Tells the run's id, or null when the answer is lost. Absent until the request leaves. */
      answer?: Promise<string | null>;
      isLost?: boolean;
    }
  | { status: 'running'; id: string }
  /** The user has cancelled it, and the service hasn't confirmed that. */
  | { status: 'cancelling' };

/** The run that takes answers and directions. */
export const runIdOf = ({ run }: { run: CardRun | null }) => (run?.status === 'running' ? run.id : null);

/** The run that the one which is starting isn't. */
export const runBefore = ({ run }: { run: CardRun | null }) =>
  run?.status === 'starting' ? run.before : null;

/** "step_by_step": the service pauses after each step. */
export type PlanExecutionMode = 'auto' | 'step_by_step';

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
  const [before, next] = [steps[index - 1], steps[index]];
  return before && next
    ? { completedKey: before.key, nextStepKey: next.key, nextStepIndex: index, totalSteps: steps.length }
    : null;
}

/** Where a failed or stopped run can go on; -1 where nothing would be saved by that. */
export function findResumeIndex({ steps }: PlanDocument, outputs: StepOutputs) {
  const stale = computeStaleKeys(steps, outputs);
  const index = steps.findIndex(({ key }) => outputs[key]?.status !== 'completed' || stale.has(key));
  return index > 0 ? index : -1;
}

/** When the last step ended, by the service's clock. */
export const lastEndOf = (outputs: StepOutputs) =>
  Math.max(0, ...Object.values(outputs).map((output) => output?.ranAt ?? 0));

export const countCompleted = (steps: PlanStep[], outputs: StepOutputs) =>
  statusesOf(steps, outputs).filter((status) => status === 'completed').length;

export function computeStepProgress(
  steps: PlanStep[],
  outputs: StepOutputs,
): PlanRunStateEvent['stepProgress'] {
  const having = (status: StepStatus) => steps.filter(({ key }) => outputs[key]?.status === status);
  const completed = having('completed');
  const [asking] = having('needs_input');
  return {
    completed: completed.length,
    total: steps.length,
    currentStepTitle: having('running')[0]?.title ?? null,
    lastCompletedStepTitle: completed.at(-1)?.title ?? null,
    failedStepTitle: having('failed')[0]?.title ?? null,
    needsInputStepTitle: asking?.title ?? null,
    needsInputQuestion: (asking && outputs[asking.key]?.clarification?.questions[0]?.question) ?? null,
  };
}
