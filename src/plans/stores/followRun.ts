import { replaceEqualDeep } from '@tanstack/react-query';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { wasJustCreated } from '@/services/justCreated';
import { pollUntil } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { genericPlanError } from '../data/run/planErrors';
import {
  fetchActivePlanRun,
  hasEndedOrPaused,
  hasRunFailed,
  isFinalRefusal,
  isStepByStepPauseState,
  type PlanRun,
  pollPlanRunUntilComplete,
} from '../data/run/planRuns';
import { deriveInitialPausedState, previousRunId, runIdOf } from '../data/run/runState';
import { mergeSteeringNotes } from '../data/run/steeringNotes';
import { failOpenSteps } from '../data/run/stepOutputs';
import { withPolledSteps } from './liveRun';
import { beginRequest, changeCard, endRequests, type PlanCardSession, type PlanCardState } from './planCard';
import { chooseExpandedStep } from './stepQuestions';

// These functions find and poll a reply's run, mostly for a card that doesn't receive its stream. `PlanRun` is the
// service's record. In the card's state, `runState` is what the user sees, and `run` contains the id.

/** An earlier error stays. */
export function failRun(card: PlanCardSession, message = genericPlanError()) {
  endRequests(card, 'stream', 'poll', 'lookup');
  changeCard(card, ({ outputs, error }) => ({
    runState: 'failed',
    outputs: failOpenSteps(outputs, message),
    error: error ?? message,
  }));
}

export const setRunId = (card: PlanCardSession, id: string) =>
  patch(card.state, { run: { status: 'known', id } });

/** Polls the run until it ends or pauses. Does nothing if that is already happening. */
export function followRun(card: PlanCardSession, runId: string) {
  if (card.requests.poll) return;
  const signal = beginRequest(card, 'poll');
  pollPlanRunUntilComplete(runId, (run) => applyPlanRun(card, run), signal)
    .catch((error) => {
      if (signal.aborted) return;
      console.warn('[PlanCard] Recovery polling failed:', error);
      if (isFinalRefusal(error)) failRun(card, error.message);
    })
    .finally(() => signal.aborted || endRequests(card, 'poll'));
}

export function applyPlanRun(card: PlanCardSession, run: PlanRun) {
  const state = card.state.snapshot();
  const hasStopped = hasEndedOrPaused(run);
  const streamMayBeAhead = card.requests.stream !== undefined && !hasStopped;
  const polled = withPolledSteps(state.outputs, run.steps, streamMayBeAhead);
  // The service may have ended the run in the middle of a step, such as at its time limit.
  const outputs = hasRunFailed(run) ? failOpenSteps(polled, genericPlanError()) : polled;
  // A stream that is still open has nothing newer to report, and may be dead.
  if (hasStopped) endRequests(card, 'stream');

  patch(card.state, {
    outputs,
    notes: replaceEqualDeep(state.notes, mergeSteeringNotes(state.notes, run.steering)),
    // Only the stream reports when a step's context is ready.
    contextNotice: card.requests.stream ? state.contextNotice : null,
    ...chooseExpandedStep({ ...state, outputs }),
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
    const latestOutputs = { ...outputs, ...run.steps };
    // Another device may have continued the run. Then the outputs show where it has paused now.
    const isNextStepPending = pause && (latestOutputs[pause.nextStepKey]?.status ?? 'pending') === 'pending';
    return {
      runState: 'paused',
      pause: isNextStepPending ? pause : deriveInitialPausedState(plan, latestOutputs),
    };
  }
  // The card may have shown this run as paused or failed, with an error that is outdated now.
  return run.status === 'running' || run.status === 'awaiting_input'
    ? { runState: 'running', pause: null, error: runState === 'running' ? error : null }
    : {};
}

/** Under this name, the device remembers the start of the reply's plan for a few seconds. */
export const startNameOf = ({ messageId }: PlanCardSession) => `run of ${messageId}`;

/**
 * Looks for an active run, unless the card already follows, looks for or cancels one, or has an open editor, which a
 * run would close.
 */
export async function lookForRun(card: PlanCardSession, mayBeNew = false) {
  const { stream, poll, lookup } = card.requests;
  const { run, sheet } = card.state.snapshot();
  if (stream || poll || lookup || run?.status === 'cancelling' || sheet?.kind === 'editor') return;
  const result = await findRun(card, mayBeNew);
  // In the reply's text, a stopped run looks paused, or running if it has left a question open. But the service only
  // returns runs that can continue.
  const state = card.state.snapshot();
  const seemsActive = state.runState === 'paused' || (state.runState === 'running' && !state.run);
  if (result === 'none' && seemsActive) patch(card.state, { runState: 'stopped', pause: null });
}

/** "unknown": the service couldn't be reached. "replaced": the lookup was aborted, for example by a later one. */
type LookupResult = 'found' | 'none' | 'unknown' | 'replaced';

/**
 * Looks up the reply's run, and follows it. If the run may have just started (`mayBeNew`, or a tab has noted a start),
 * repeats this until the service can be reached, and for up to `STALE_FOR_MS` while it may return stale data.
 */
export async function findRun(card: PlanCardSession, mayBeNew = false): Promise<LookupResult> {
  const signal = beginRequest(card, 'lookup');
  const isAfterStart = mayBeNew || (await wasJustCreated(startNameOf(card)));
  const staleUntil = Date.now() + (isAfterStart ? STALE_FOR_MS : 0);
  const previousId = previousRunId(card.state.snapshot());
  /** Returns null to try again. `{ run: null }` means that the reply has no run to follow. */
  async function lookUp() {
    const isDataFresh = Date.now() >= staleUntil;
    try {
      const run = await fetchActivePlanRun(card, signal);
      const isNewRun = run !== null && run.id !== previousId;
      return isNewRun || isDataFresh ? { run } : null;
    } catch (error) {
      if (!signal.aborted) console.warn('[PlanCard] Active-run lookup failed:', error);
      return isPermanentFailure(error) ? { run: null } : null;
    }
  }
  const intervalMs = (readings: number) => Math.min(readings * 1000, 5000);
  const polling = { isDone: Boolean, intervalMs, maxReadings: isAfterStart ? Infinity : 1, signal };
  const result = await pollUntil(lookUp, polling).catch(() => null);
  if (signal.aborted) return 'replaced';
  endRequests(card, 'lookup');
  if (!result) return 'unknown';
  const { run } = result;
  if (!run) return 'none';

  // The card wasn't watching these steps, so the canvas doesn't open for their documents.
  if (!card.requests.stream) card.canvasMarks.noteCompleted(run.steps);
  const state = card.state.snapshot();
  // Another device has started this run without the card's unsent edits.
  if (state.runState === 'idle' && runIdOf(state) !== run.id) card.saver.dropLateEdits();
  setRunId(card, run.id);
  applyPlanRun(card, run);
  if (!hasEndedOrPaused(run)) followRun(card, run.id);
  return 'found';
}
