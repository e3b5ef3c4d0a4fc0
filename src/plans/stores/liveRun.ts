import { replaceEqualDeep } from '@tanstack/react-query';
import { isSame } from '@/services/mergeChange';
import { asText } from '@/services/parse';
import { isRecent } from '@/services/writeMemory';
import { coercePlanStepClarifyPayload } from '@/turns/data/marks/planQuestions';
import { SYNTHESIS_STEP_KEY, textOf } from '../data/planDocument';
import { genericPlanError } from '../data/run/planErrors';
import type { PlanRun } from '../data/run/planRuns';
import { hasEndedWell } from '../data/run/runState';
import { createRunStreamReader, type RunRecord } from '../data/run/runStream';
import { mergeSteeringNotes, parseSteeringColumn } from '../data/run/steeringNotes';
import {
  changeOutput,
  failOpenSteps,
  type PlanStepEvent,
  type PlanStepOutput,
  readStepEvent,
  type StepOutputs,
  withClarification,
  withStepEnd,
  withStepStart,
} from '../data/run/stepOutputs';
import type { PlanCardState } from './planCard';
import { chooseExpandedStep } from './stepQuestions';

export type LiveRun = ReturnType<typeof createLiveRun>;

/**
 * Merges the stream of a run into the state of its card. The run may also be polled, and either source can be ahead. So
 * the stream always writes a step's whole text, and `withPolledSteps` only takes what is newer than the stream.
 */
export function createLiveRun() {
  const readRecords = createRunStreamReader();
  /** The whole text of each step, as far as the stream has sent it. */
  const texts = new Map<string, string>();
  const events = new Map<string, PlanStepEvent[]>();
  let currentKey: string | null = null;
  /** Without those that went well later, such as after the user's answer. */
  const failedSteps = new Set<string>();
  let hasError = false;
  const hasFailed = () => hasError || failedSteps.size > 0;
  let hasEnded = false;

  function applyText(
    { outputs }: PlanCardState,
    kind: 'text' | 'reasoning',
    text: string,
  ): Partial<PlanCardState> {
    if (!currentKey || !text) return {};
    // Polls don't return the reasoning, so this can be appended.
    if (kind === 'reasoning') {
      return {
        outputs: changeOutput(outputs, currentKey, ({ reasoning = '' }) => ({
          status: 'running',
          reasoning: reasoning + text,
        })),
      };
    }
    const output = (texts.get(currentKey) ?? '') + text;
    texts.set(currentKey, output);
    return {
      outputs: changeOutput(outputs, currentKey, ({ status }) => ({
        output,
        status: status === 'pending' ? 'running' : status,
      })),
    };
  }

  function apply(state: PlanCardState, record: RunRecord): Partial<PlanCardState> {
    if (record.type === 'done') {
      hasEnded = true;
      return { runState: hasFailed() ? 'failed' : 'completed' };
    }
    if (!('payload' in record)) return applyText(state, record.type, record.text);

    const { payload } = record;
    const { outputs } = state;
    const key = textOf(payload.key);
    const withOutputs = (next: StepOutputs, latestKey: string | null = null) => ({
      outputs: next,
      ...chooseExpandedStep({ ...state, outputs: next }, latestKey),
    });
    // Removes the notice that this step's context is being prepared.
    const noticeOfOtherStep = state.contextNotice?.key === key ? null : state.contextNotice;
    switch (record.type) {
      case 'PLAN_STEP_START':
        currentKey = key;
        return {
          contextNotice: noticeOfOtherStep,
          // The final result has a panel of its own, so it isn't expanded like a step.
          ...withOutputs(withStepStart(outputs, key), key === SYNTHESIS_STEP_KEY ? null : key),
        };
      case 'PLAN_STEP_END':
        currentKey = null;
        if (payload.status === 'failed') failedSteps.add(key);
        else failedSteps.delete(key);
        if (textOf(payload.output)) texts.set(key, textOf(payload.output));
        return { outputs: withStepEnd(outputs, payload) };
      case 'PLAN_STEP_EVENT':
        events.set(key, [...(events.get(key) ?? []), readStepEvent(payload)]);
        return { outputs: changeOutput(outputs, key, () => ({ events: events.get(key) })) };
      case 'PLAN_STEP_CLARIFY': {
        const clarification = coercePlanStepClarifyPayload(payload);
        const isAsking = clarification?.status === 'pending';
        const answeredAt = isAsking ? undefined : Date.now();
        return withOutputs(withClarification(outputs, clarification, answeredAt), isAsking ? key : null);
      }
      case 'PLAN_STEP_CONTEXT':
        return {
          contextNotice:
            key && payload.phase === 'start' ? { key, message: asText(payload.message) } : noticeOfOtherStep,
        };
      case 'PLAN_STEERING':
        return asText(payload.stepKey)
          ? { notes: mergeSteeringNotes(state.notes, parseSteeringColumn(payload.notes)) }
          : {};
      case 'PLAN_STEP_DONE':
        currentKey = null;
        return {};
      case 'PLAN_PAUSED': {
        const { completedKey, nextStepKey, nextStepIndex = 0, totalSteps = 0 } = payload;
        currentKey = null;
        if (typeof completedKey !== 'string' || typeof nextStepKey !== 'string') return {};
        hasEnded = true;
        return {
          runState: 'paused',
          pause: {
            completedKey,
            nextStepKey,
            nextStepIndex: Number(nextStepIndex),
            totalSteps: Number(totalSteps),
          },
        };
      }
      case 'PLAN_ERROR':
        console.warn('[PlanCard] Plan stream failed', asText(payload.message) ?? 'Plan failed.');
        hasError = true;
        hasEnded = true;
        return { error: genericPlanError() };
    }
  }

  return {
    /** Whether the stream has reported that the run has ended or paused. */
    hasEnded: () => hasEnded,

    addPiece(state: PlanCardState, piece: string, isLast = false) {
      let next = state;
      for (const record of readRecords(piece, isLast)) next = { ...next, ...apply(next, record) };
      return next;
    },

    /** Returns the final state, once nothing more will arrive from the run. */
    finish(state: PlanCardState): PlanCardState {
      if (state.pause) return state;
      const outputs = failOpenSteps(state.outputs, genericPlanError());
      // The run's end was already reported, so open steps have failed.
      if (state.runState !== 'running') return { ...state, outputs };
      const hasSucceeded = !hasFailed() && hasEndedWell(state.plan.steps, outputs);
      return {
        ...state,
        outputs,
        runState: hasSucceeded ? 'completed' : 'failed',
        error: hasSucceeded ? null : genericPlanError(),
      };
    },
  };
}

export function withPolledSteps(
  outputs: StepOutputs,
  steps: PlanRun['steps'],
  streamMayBeAhead = false,
): StepOutputs {
  const next = { ...outputs };
  for (const [key, step] of Object.entries(steps)) {
    const isOld = asksAnsweredQuestions(step, next[key]) || (streamMayBeAhead && isOlder(step, next[key]));
    if (!isOld) next[key] = { ...next[key], ...step };
  }
  // Unchanged outputs stay the same objects, so that only changed rows are rendered.
  return replaceEqualDeep(outputs, next);
}

/** Whether a stale poll reports questions as open that were just answered. */
function asksAnsweredQuestions({ status, clarification: polled }: PlanStepOutput, shown?: PlanStepOutput) {
  const answered = shown?.clarification;
  return (
    status === 'needs_input' &&
    polled?.status === 'pending' &&
    answered !== undefined &&
    answered.status !== 'pending' &&
    isRecent(shown?.answeredAt ?? 0) &&
    isSame(polled.questions, answered.questions)
  );
}

/** Whether the stream is ahead of the poll. */
function isOlder(polled: PlanStepOutput, shown?: PlanStepOutput) {
  if (!shown) return false;
  if (polled.status === 'pending') return shown.status !== 'pending';
  if (polled.status !== 'running') return false;
  // A poll without an output can't replace newer output.
  if (shown.status === 'running') return (polled.output?.length ?? Infinity) < (shown.output?.length ?? 0);
  return shown.status === 'completed' || shown.status === 'skipped';
}
