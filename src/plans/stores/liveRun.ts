import { coercePlanStepClarifyPayload } from '@/chat/data/markers/planQuestions';
import { asText } from '@/services/parse';
import { SYNTHESIS_STEP_KEY, textOf } from '../data/planDocument';
import { genericPlanError } from '../data/run/planErrors';
import { hasEndedWell } from '../data/run/runState';
import { createRunStreamReader, type RunRecord } from '../data/run/runStream';
import { mergeSteeringNotes, parseSteeringColumn } from '../data/run/steeringNotes';
import {
  changeOutput,
  failOpenSteps,
  type PlanStepEvent,
  readStepEvent,
  withClarification,
  withStepEnd,
  withStepStart,
} from '../data/run/stepOutputs';
import type { PlanCardState } from './planCard';

/** Folds the stream of one run into a card's state. */
export function createLiveRun() {
  const read = createRunStreamReader();
  // A poll beside the stream may be ahead of it. Adding to what the poll brought would show text and events twice.
  const texts = new Map<string, string>();
  const events = new Map<string, PlanStepEvent[]>();
  let receivingKey: string | null = null;
  let hasFailed = false;
  let hasEnded = false;

  function applyText(
    { outputs }: PlanCardState,
    kind: 'text' | 'reasoning',
    text: string,
  ): Partial<PlanCardState> {
    if (!receivingKey || !text) return {};
    if (kind === 'reasoning') {
      return {
        outputs: changeOutput(outputs, receivingKey, ({ reasoning = '' }) => ({
          status: 'running',
          reasoning: reasoning + text,
        })),
      };
    }
    const output = (texts.get(receivingKey) ?? '') + text;
    texts.set(receivingKey, output);
    return {
      outputs: changeOutput(outputs, receivingKey, ({ status }) => ({
        output,
        status: status === 'pending' ? 'running' : status,
      })),
    };
  }

  function apply(state: PlanCardState, record: RunRecord): Partial<PlanCardState> {
    if (record.type === 'done') {
      hasEnded = true;
      return { runState: hasFailed ? 'failed' : 'completed' };
    }
    if (!('payload' in record)) return applyText(state, record.type, record.text);

    const { payload } = record;
    const { outputs, expandedKey } = state;
    const key = textOf(payload.key);
    const othersNotice = state.contextNotice?.key === key ? null : state.contextNotice;
    switch (record.type) {
      case 'PLAN_STEP_START':
        receivingKey = key;
        return {
          outputs: withStepStart(outputs, key),
          contextNotice: othersNotice,
          expandedKey: key === SYNTHESIS_STEP_KEY ? expandedKey : key,
        };
      case 'PLAN_STEP_END':
        receivingKey = null;
        hasFailed ||= payload.status === 'failed';
        if (textOf(payload.output)) texts.set(key, textOf(payload.output));
        return { outputs: withStepEnd(outputs, payload) };
      case 'PLAN_STEP_EVENT':
        events.set(key, [...(events.get(key) ?? []), readStepEvent(payload)]);
        return { outputs: changeOutput(outputs, key, () => ({ events: events.get(key) })) };
      case 'PLAN_STEP_CLARIFY': {
        const clarification = coercePlanStepClarifyPayload(payload);
        return {
          outputs: withClarification(outputs, clarification),
          expandedKey: clarification?.status === 'pending' ? key : expandedKey,
        };
      }
      case 'PLAN_STEP_CONTEXT':
        return {
          contextNotice:
            key && payload.phase === 'start' ? { key, message: asText(payload.message) } : othersNotice,
        };
      case 'PLAN_STEERING':
        return asText(payload.stepKey)
          ? { notes: mergeSteeringNotes(state.notes, parseSteeringColumn(payload.notes)) }
          : {};
      case 'PLAN_STEP_DONE':
        receivingKey = null;
        return {};
      case 'PLAN_PAUSED': {
        const { completedKey, nextStepKey, nextStepIndex = 0, totalSteps = 0 } = payload;
        receivingKey = null;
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
        hasFailed = true;
        hasEnded = true;
        return { error: genericPlanError() };
    }
  }

  return {
    /** The stream has told how the run ends. */
    hasEnded: () => hasEnded,

    take(state: PlanCardState, piece: string, isLast = false) {
      let next = state;
      for (const record of read(piece, isLast)) next = { ...next, ...apply(next, record) };
      return next;
    },

    /** For when nothing more will be heard of the run. */
    settle(state: PlanCardState): PlanCardState {
      if (state.pause) return state;
      const outputs = failOpenSteps(state.outputs, genericPlanError());
      if (state.runState !== 'running') return { ...state, outputs };
      const isWell = !hasFailed && hasEndedWell(state.plan.steps, outputs);
      return {
        ...state,
        outputs,
        runState: isWell ? 'completed' : 'failed',
        error: isWell ? null : genericPlanError(),
      };
    },
  };
}
