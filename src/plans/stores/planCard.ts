import { createStore, type Store, useStore } from '@/services/createStore';
import { mergeChange } from '@/services/mergeChange';
import type { ReplyIds } from '../data/planCalls';
import type { PlanDocument, PlanStep } from '../data/planDocument';
import { genericPlanError } from '../data/run/planErrors';
import { fetchActivePlanRun } from '../data/run/planRuns';
import {
  type CardRun,
  lastStepEndTime,
  type PlanCardRunState,
  type PlanExecutionMode,
  type PlanPausePoint,
  runIdOf,
} from '../data/run/runState';
import type { SteeringNote } from '../data/run/steeringNotes';
import type { StepOutputs } from '../data/run/stepOutputs';
import { computeStaleKeys } from '../data/steps/stepOrder';
import type { StoredPlan } from '../data/storedPlan';
import { type CanvasMarks, createCanvasMarks } from './canvasMarks';
import { addLateText, textOfEdits } from './lateText';
import { createPlanSaver, type PlanSaver } from './planSaver';
import { withReply } from './replyInCard';
import type { SeenQuestions } from './stepQuestions';

export type PlanInput = StoredPlan & {
  /** While the reply streams, the plan is still being drafted. */
  isStreaming: boolean;
};

/**
 * Contains several versions of the plan. If the reply contains A, and the user changes it to B:
 * edited → `plan`, which the card shows, is B. `replyPlan` and `storedPlan` are A.
 * stored → `storedPlan` is B, too, and `sentPlans` is [A, B].
 * reply loaded again → `replyPlan` is B, too, and `sentPlans` is empty.
 */
export type PlanCardState = {
  plan: PlanDocument;
  replyPlan: PlanDocument;
  storedPlan: PlanDocument;
  /** The service's plans since the reply was loaded, oldest first. A reply with any but the last is outdated. */
  sentPlans: PlanDocument[];
  outputs: StepOutputs;
  /** When the user last started, cancelled or reset a run. 0 if never. */
  ignoresRunsEndedBefore: number;
  runState: PlanCardRunState;
  /** The mode of the last run, if this card has started it, or has cancelled it during a pause. Otherwise "auto". */
  executionMode: PlanExecutionMode;
  pause: PlanPausePoint | null;
  error: string | null;
  run: CardRun | null;
  notes: SteeringNote[];
  /** The step for which the service is preparing the context. */
  contextNotice: { key: string; message: string | null } | null;

  isShown: boolean;
  /** By the key of the step. */
  seenQuestions: Record<string, SeenQuestions | undefined>;

  expandedKey: string | null;
  /** The step that is open in a sheet. `added` is a new step that isn't saved yet. */
  sheet: { kind: 'editor' | 'model'; key: string; added?: PlanStep } | null;
  /** While the service is changing the plan, it can't be edited or run. */
  isAmending: boolean;
};

/** Everything that belongs to one plan card. Its run continues without the card. */
export type PlanCardSession = ReplyIds & {
  input: Store<PlanInput>;
  state: Store<PlanCardState>;
  saver: PlanSaver;
  canvasMarks: CanvasMarks;
  /** The user's unsent text: a change to the plan, a note to its run, and text that came too late. */
  typed: Record<'instruction' | 'note' | 'late', Store<string>>;
  /**
   * The active requests. A request that was aborted must not change anything.
   * stream: the response to the start of a run
   * poll: reads the run every two seconds
   * lookup: looks for a run that the card doesn't know
   * amend: lets the service change the plan
   */
  requests: Partial<Record<'stream' | 'poll' | 'lookup' | 'amend', AbortController>>;
};

export function createPlanCard(replyIds: ReplyIds, input: PlanInput): PlanCardSession {
  const { plan, planError } = input;
  const initialState: PlanCardState = {
    plan,
    replyPlan: plan,
    storedPlan: plan,
    sentPlans: [],
    outputs: {},
    ignoresRunsEndedBefore: 0,
    runState: 'idle',
    executionMode: 'auto',
    pause: null,
    error: planError && genericPlanError(),
    run: null,
    notes: [],
    contextNotice: null,
    isShown: false,
    seenQuestions: {},
    expandedKey: null,
    sheet: null,
    isAmending: false,
  };
  const state = createStore(withReply(initialState, input, 'idle'));
  const typed = { instruction: createStore(''), note: createStore(''), late: createStore('') };
  return {
    ...replyIds,
    input: createStore(input),
    state,
    saver: createPlanSaver(replyIds, {
      basePlan: () => state.snapshot().storedPlan,
      onSent: (...plans) =>
        state.set((current) => ({ ...current, sentPlans: [...current.sentPlans, ...plans] })),
      onStored: (storedPlan, edited) =>
        state.set((current) => ({
          ...current,
          storedPlan,
          // Keeps what the user has changed since `edited`.
          plan: mergeChange(current.plan, edited, storedPlan),
        })),
      async isRunElsewhere() {
        if (state.snapshot().runState !== 'idle') return false;
        const run = await fetchActivePlanRun(replyIds).catch(() => null);
        const latest = state.snapshot();
        return run !== null && run.id !== runIdOf(latest) && latest.runState === 'idle';
      },
      onLate: (edited) => addLateText({ typed }, textOfEdits(edited, state.snapshot().storedPlan)),
    }),
    canvasMarks: createCanvasMarks(replyIds.messageId),
    typed,
    requests: {},
  };
}

type RequestKind = keyof PlanCardSession['requests'];

export function endRequests(card: PlanCardSession, ...kinds: RequestKind[]) {
  for (const kind of kinds) {
    card.requests[kind]?.abort();
    card.requests[kind] = undefined;
  }
}

/** Aborts the active request of this kind, and returns the signal for a new one. */
export function beginRequest(card: PlanCardSession, kind: RequestKind) {
  endRequests(card, kind);
  const request = new AbortController();
  card.requests[kind] = request;
  return request.signal;
}

export const changeCard = (card: PlanCardSession, change: (state: PlanCardState) => Partial<PlanCardState>) =>
  card.state.set((state) => ({ ...state, ...change(state) }));

/** Returns a time that isn't before the end of any earlier run, even if the service's clock is fast. */
export const timeAfterEarlierRuns = ({ state, input }: PlanCardSession) =>
  Math.max(
    Date.now(),
    lastStepEndTime(state.snapshot().outputs),
    lastStepEndTime(input.snapshot().stepOutputs),
  );

const isIdle = ({ runState, isAmending }: PlanCardState) => runState === 'idle' && !isAmending;

export const isEditable = (card: PlanCardSession) =>
  isIdle(card.state.snapshot()) && !card.input.snapshot().isStreaming;

export const useRunId = (card: PlanCardSession) => useStore(card.state, runIdOf);
export const useRunState = (card: PlanCardSession) => useStore(card.state, ({ runState }) => runState);
export const useIsDrafting = (card: PlanCardSession) =>
  useStore(card.input, ({ isStreaming }) => isStreaming);

export function useIsEditable(card: PlanCardSession) {
  const isPlanIdle = useStore(card.state, isIdle);
  const isDrafting = useIsDrafting(card);
  return isPlanIdle && !isDrafting;
}

/** Cached, because every row needs it after every change. */
const staleKeys = new WeakMap<PlanCardState, Set<string>>();

function staleKeysOf(state: PlanCardState) {
  const keys = staleKeys.get(state) ?? computeStaleKeys(state.plan.steps, state.outputs);
  staleKeys.set(state, keys);
  return keys;
}

/** Whether the step or one of its inputs has changed since its last run. */
export const useIsStale = (card: PlanCardSession, key: string) =>
  useStore(card.state, (state) => staleKeysOf(state).has(key));
