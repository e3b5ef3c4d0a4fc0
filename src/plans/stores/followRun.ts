import { replaceEqualDeep } from '@tanstack/react-query';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { pollUntil } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { genericPlanError } from '../data/run/planErrors';
import {
  fetchActivePlanRun,
  hasRunFailed,
  isFinalRefusal,
  isRunAtRest,
  isStepByStepPauseState,
  type PlanRun,
  pollPlanRunUntilComplete,
} from '../data/run/planRuns';
import { deriveInitialPausedState } from '../data/run/runState';
import { mergeSteeringNotes } from '../data/run/steeringNotes';
import { failOpenSteps } from '../data/run/stepOutputs';
import { withReading } from './liveRun';
import {
  abortRequests,
  beginRequest,
  changeCard,
  type PlanCardSession,
  type PlanCardState,
} from './planCard';
import { openedStep } from './stepQuestions';

/** The card lets go of the run. An error that it shows already stays. */
export function failRun(card: PlanCardSession, message = genericPlanError()) {
  abortRequests(card, 'stream', 'poll', 'lookup');
  changeCard(card, ({ outputs, error }) => ({
    runState: 'failed',
    outputs: failOpenSteps(outputs, message),
    error: error ?? message,
  }));
}

/** Polls the run until it ends or pauses, unless that is being done. */
export function followRun(card: PlanCardSession, runId: string) {
  if (card.requests.poll) return;
  const signal = beginRequest(card, 'poll');
  pollPlanRunUntilComplete(runId, (run) => applyPlanRun(card, run), signal)
    .catch((error) => {
      if (signal.aborted) return;
      console.warn('[PlanCard] Recovery polling failed:', error);
      if (isFinalRefusal(error)) failRun(card, error.message);
    })
    .finally(() => signal.aborted || abortRequests(card, 'poll'));
}

function applyPlanRun(card: PlanCardSession, run: PlanRun) {
  const state = card.state.snapshot();
  const isAtRest = isRunAtRest(run);
  const outputs = withReading(state.outputs, run.steps, card.requests.stream !== undefined && !isAtRest);
  // A stream that is still open, or hangs since the app was away, has nothing newer to tell.
  if (isAtRest) abortRequests(card, 'stream');

  patch(card.state, {
    outputs,
    notes: replaceEqualDeep(state.notes, mergeSteeringNotes(state.notes, run.steering)),
    ...openedStep({ ...state, outputs }),
    ...runStateOf(run, state),
  });
}

function runStateOf(
  run: PlanRun,
  { plan, runState, pause, error, outputs }: PlanCardState,
): Partial<PlanCardState> {
  if (run.status === 'completed') return { runState: 'completed' };
  if (hasRunFailed(run)) {
    if (run.errorMessage) console.warn('[PlanCard] Recovered plan failed', run.errorMessage);
    return { runState: 'failed', error: error ?? (run.errorMessage && genericPlanError()) };
  }
  if (isStepByStepPauseState(run)) {
    return {
      runState: 'paused',
      pause: pause ?? deriveInitialPausedState(plan, { ...outputs, ...run.steps }),
    };
  }
  // The stored text of a run that is half done reads like a pause.
  return run.status === 'running' || run.status === 'awaiting_input'
    ? { runState: 'running', pause: null, error: runState === 'running' ? error : null }
    : {};
}

/** Looks whether a run is going on, unless one is being followed. Its card would close an editor. */
export async function lookForRun(card: PlanCardSession) {
  const { stream, poll, lookup } = card.requests;
  if (stream || poll || lookup || card.state.snapshot().sheet?.kind === 'editor') return;
  const finding = await findRun(card);
  // The stored text of a run that was stopped reads like a pause.
  if (finding === 'none' && card.state.snapshot().runState === 'paused')
    patch(card.state, { runState: 'stopped', pause: null });
}

/** "unknown": the service couldn't be asked. "dropped": something else has taken the place of the question. */
type Finding = 'found' | 'none' | 'unknown' | 'dropped';

/** Asks the service for the reply's run, and follows it. What can't be asked at once is asked again for a while. */
export async function findRun(card: PlanCardSession, tryForMs = 0): Promise<Finding> {
  const signal = beginRequest(card, 'lookup');
  async function ask() {
    try {
      return { run: await fetchActivePlanRun(card, signal) };
    } catch (error) {
      if (!signal.aborted) console.warn('[PlanCard] Active-run lookup failed:', error);
      return isPermanentFailure(error) ? { run: null } : null;
    }
  }
  const polling = { isDone: Boolean, intervalMs: 2000, timeoutMs: tryForMs, signal };
  const answer = await pollUntil(ask, polling).catch(() => null);
  if (signal.aborted) return 'dropped';
  abortRequests(card, 'lookup');
  if (!answer) return 'unknown';
  const { run } = answer;
  if (!run) return 'none';

  if (!card.requests.stream) card.marks.noteFound(run.steps);
  const { runState, runId } = card.state.snapshot();
  if (runState === 'idle' && runId !== run.id) card.saver.giveWay();
  patch(card.state, { runId: run.id });
  applyPlanRun(card, run);
  if (!isRunAtRest(run)) followRun(card, run.id);
  return 'found';
}
