import { replaceEqualDeep } from '@tanstack/react-query';
import { onForegroundChange } from '@/services/device/system/foreground';
import { patch, type Stop } from '@/services/watchStores';
import { genericPlanError } from '../data/run/planErrors';
import {
  fetchActivePlanRun,
  hasRunFailed,
  isFinalRefusal,
  isRunAtRest,
  isStepByStepPauseState,
  type PlanRun,
  pollPlanRun,
} from '../data/run/planRuns';
import { deriveInitialPausedState } from '../data/run/runState';
import { mergeSteeringNotes } from '../data/run/steeringNotes';
import type { PlanStepOutput } from '../data/run/stepOutputs';
import { failOpenSteps } from '../data/run/stepOutputs';
import {
  abortRequests,
  beginRequest,
  changeCard,
  type PlanCardSession,
  type PlanCardState,
} from './planCard';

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
  pollPlanRun(runId, (run) => applyPlanRun(card, run), signal)
    .catch((error) => {
      if (signal.aborted) return;
      console.warn('[PlanCard] Recovery polling failed:', error);
      if (isFinalRefusal(error)) failRun(card, error.message);
    })
    .finally(() => signal.aborted || abortRequests(card, 'poll'));
}

/**
 * The record was read before the stream told more. Taking it would undo that, and for good if the stream ends
 * before the next reading.
 */
function isBehind(polled: PlanStepOutput, shown?: PlanStepOutput) {
  if (!shown) return false;
  if (polled.status === 'pending') return shown.status !== 'pending';
  if (polled.status !== 'running') return false;
  if (shown.status === 'running') return (polled.output?.length ?? Infinity) < (shown.output?.length ?? 0);
  return shown.status === 'completed' || shown.status === 'skipped';
}

function applyPlanRun(card: PlanCardSession, run: PlanRun) {
  const state = card.state.snapshot();
  const steps = Object.entries(run.steps);
  const outputs = { ...state.outputs };
  const hasStream = card.requests.stream !== undefined && !isRunAtRest(run);
  for (const [key, step] of steps) {
    if (!hasStream || !isBehind(step, outputs[key])) outputs[key] = { ...outputs[key], ...step };
  }

  const asking = steps.find(
    ([, { status, clarification }]) => status === 'needs_input' && clarification,
  )?.[0];
  const opens = asking !== undefined && !card.openedQuestions.has(asking);
  if (opens) card.openedQuestions.add(asking);
  // A stream that is still open, or hangs since the app was away, has nothing newer to tell.
  if (isRunAtRest(run)) abortRequests(card, 'stream');

  patch(card.state, {
    // Only the rows of steps that have changed are drawn.
    outputs: replaceEqualDeep(state.outputs, outputs),
    notes: replaceEqualDeep(state.notes, mergeSteeringNotes(state.notes, run.steering)),
    expandedKey: opens ? asking : state.expandedKey,
    ...runStateOf(run, state),
  });
}

function runStateOf(run: PlanRun, { plan, pause, error, outputs }: PlanCardState): Partial<PlanCardState> {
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
    ? { runState: 'running', pause: null }
    : {};
}

async function lookUpRun(card: PlanCardSession) {
  const { chatId, messageId } = card;
  if (!chatId || !messageId) return;
  const signal = beginRequest(card, 'lookup');
  const run = await fetchActivePlanRun(chatId, messageId, signal).catch((error) => {
    if (!signal.aborted) console.warn('[PlanCard] Active-run lookup failed:', error);
  });
  if (!run || signal.aborted) return;
  if (!card.requests.stream) card.marks.noteFound(run.steps);
  patch(card.state, { runId: run.id });
  applyPlanRun(card, run);
  if (!isRunAtRest(run)) followRun(card, run.id);
}

/** Looks for the reply's run now, and whenever the app comes back to one: phones cut connections meanwhile. */
export function startFindingRun(card: PlanCardSession): Stop {
  void lookUpRun(card);
  let wasAway = false;
  return onForegroundChange((isActive) => {
    const { runState, runId } = card.state.snapshot();
    const isBack = isActive && wasAway;
    wasAway = !isActive;
    if (!isBack || runState !== 'running') return;
    if (runId) followRun(card, runId);
    else void lookUpRun(card);
  });
}
