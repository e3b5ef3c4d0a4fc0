import { replaceEqualDeep } from '@tanstack/react-query';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { isJustMade } from '@/services/justMade';
import { pollUntil } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { LAG_MS } from '@/services/writeMemory';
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
import { deriveInitialPausedState, runBefore, runIdOf } from '../data/run/runState';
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

export const noteRun = (card: PlanCardSession, id: string) =>
  patch(card.state, { run: { status: 'running', id } });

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

export function applyPlanRun(card: PlanCardSession, run: PlanRun) {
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
    const now = { ...outputs, ...run.steps };
    // Another device may have gone on from the pause that is shown: its next step isn't to be done twice.
    const isCurrent = pause && (now[pause.nextStepKey]?.status ?? 'pending') === 'pending';
    return { runState: 'paused', pause: isCurrent ? pause : deriveInitialPausedState(plan, now) };
  }
  // The stored text of a run that is half done reads like a pause.
  return run.status === 'running' || run.status === 'awaiting_input'
    ? { runState: 'running', pause: null, error: runState === 'running' ? error : null }
    : {};
}

/** By this name the device remembers for some seconds that the reply's plan was started. */
export const startedOn = ({ messageId }: PlanCardSession) => `run of ${messageId}`;

/**
 * Looks whether a run is going on, unless one is being followed. Its card would close an editor. `isNews`: the reply
 * has just told of a run's steps.
 */
export async function lookForRun(card: PlanCardSession, isNews = false) {
  const { stream, poll, lookup } = card.requests;
  const { run, sheet } = card.state.snapshot();
  if (stream || poll || lookup || run?.status === 'cancelling' || sheet?.kind === 'editor') return;
  const finding = await findRun(card, isNews);
  // The stored text of a run that was stopped reads like a pause.
  if (finding === 'none' && card.state.snapshot().runState === 'paused')
    patch(card.state, { runState: 'stopped', pause: null });
}

/** "unknown": the service couldn't be asked. "dropped": something else has taken the place of the question. */
type Finding = 'found' | 'none' | 'unknown' | 'dropped';

/**
 * Asks the service for the reply's run, and follows it. `isNew`: it may just have begun, as also another page may know.
 * The service is then asked until it answers, and the run may take a moment to come up.
 */
export async function findRun(card: PlanCardSession, isNew = false): Promise<Finding> {
  const signal = beginRequest(card, 'lookup');
  const isAfterStart = isNew || (await isJustMade(startedOn(card)));
  const sureFrom = Date.now() + (isAfterStart ? LAG_MS : 0);
  const before = runBefore(card.state.snapshot());
  async function ask() {
    const isSure = Date.now() >= sureFrom;
    try {
      const run = await fetchActivePlanRun(card, signal);
      return isSure || (run && run.id !== before) ? { run } : null;
    } catch (error) {
      if (!signal.aborted) console.warn('[PlanCard] Active-run lookup failed:', error);
      return isPermanentFailure(error) ? { run: null } : null;
    }
  }
  const intervalMs = (readings: number) => Math.min(readings * 1000, 5000);
  const polling = { isDone: Boolean, intervalMs, maxReadings: isAfterStart ? Infinity : 1, signal };
  const answer = await pollUntil(ask, polling).catch(() => null);
  if (signal.aborted) return 'dropped';
  abortRequests(card, 'lookup');
  if (!answer) return 'unknown';
  const { run } = answer;
  if (!run) return 'none';

  if (!card.requests.stream) card.marks.noteFound(run.steps);
  const state = card.state.snapshot();
  if (state.runState === 'idle' && runIdOf(state) !== run.id) card.saver.giveWay();
  noteRun(card, run.id);
  applyPlanRun(card, run);
  if (!isRunAtRest(run)) followRun(card, run.id);
  return 'found';
}
