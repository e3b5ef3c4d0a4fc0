import { createStore, type Store, useStore } from '@/services/createStore';
import { mergeChange } from '@/services/mergeChange';
import type { PlanPlace } from '../data/planCalls';
import type { PlanDocument, PlanStep } from '../data/planDocument';
import { genericPlanError } from '../data/run/planErrors';
import { fetchActivePlanRun } from '../data/run/planRuns';
import {
  type CardRun,
  lastEndOf,
  type PlanCardRunState,
  type PlanPausePoint,
  runIdOf,
} from '../data/run/runState';
import type { SteeringNote } from '../data/run/steeringNotes';
import type { StepOutputs } from '../data/run/stepOutputs';
import { computeStaleKeys } from '../data/steps/stepOrder';
import type { StoredPlan } from '../data/storedPlan';
import { type CanvasMarks, createCanvasMarks } from './canvasMarks';
import { editedWords, keepLateWords } from './lateWords';
import { createPlanSaver, type PlanSaver } from './planSaver';
import { withReply } from './replyInCard';
import type { SeenQuestion } from './stepQuestions';

/** What the reply holds. While it streams, the plan is still being drafted. */
export type PlanInput = StoredPlan & { isStreaming: boolean };

export type PlanCardState = {
  /** What is shown, edited and run. */
  plan: PlanDocument;
  /** The plan that the reply had when the card last looked at it. */
  replyPlan: PlanDocument;
  /** The newest that the service is known to have. */
  storedPlan: PlanDocument;
  /** Those that the service has had since the reply was read: it may yet show each of them. */
  sentPlans: PlanDocument[];
  outputs: StepOutputs;
  /** The user has put aside whatever has run until then. */
  restartedAt: number;
  runState: PlanCardRunState;
  pause: PlanPausePoint | null;
  error: string | null;
  run: CardRun | null;
  notes: SteeringNote[];
  /** The step whose context the service is preparing. */
  contextNotice: { key: string; message: string | null } | null;

  /** False while the card is out of sight. */
  isShown: boolean;
  /** By the key of their step. */
  questions: Record<string, SeenQuestion | undefined>;

  /** The step that is open. `openedStep` decides what the run may open. */
  expandedKey: string | null;
  /** The step that is open in a sheet. `added` is one that the plan gets when it is saved. */
  sheet: { kind: 'editor' | 'model'; key: string; added?: PlanStep } | null;
  /** The service is changing the plan. Until it has answered, nobody else may, and it can't be run. */
  isAmending: boolean;
};

/** All that one plan card holds. The service owns the run: another card finds it again by the reply's ids. */
export type PlanCardSession = PlanPlace & {
  input: Store<PlanInput>;
  state: Store<PlanCardState>;
  saver: PlanSaver;
  marks: CanvasMarks;
  /** What the user is writing to the service, and hasn't sent. `lateWordsOf` tells what has lost its place. */
  typed: Record<'instruction' | 'note' | 'late', Store<string>>;
  /** What is under way. Whatever was aborted changes nothing any more. */
  requests: Partial<Record<'stream' | 'poll' | 'lookup' | 'amend', AbortController>>;
};

export function createPlanCard(place: PlanPlace, input: PlanInput): PlanCardSession {
  const { plan, planError } = input;
  const blank: PlanCardState = {
    plan,
    replyPlan: plan,
    storedPlan: plan,
    sentPlans: [],
    outputs: {},
    restartedAt: 0,
    runState: 'idle',
    pause: null,
    error: planError && genericPlanError(),
    run: null,
    notes: [],
    contextNotice: null,
    isShown: false,
    questions: {},
    expandedKey: null,
    sheet: null,
    isAmending: false,
  };
  const state = createStore(withReply(blank, input, 'idle'));
  const typed = { instruction: createStore(''), note: createStore(''), late: createStore('') };
  return {
    ...place,
    input: createStore(input),
    state,
    saver: createPlanSaver(place, {
      before: () => state.snapshot().storedPlan,
      onSent: (...plans) => state.set((now) => ({ ...now, sentPlans: [...now.sentPlans, ...plans] })),
      onStored: (storedPlan, edited) =>
        state.set((now) => ({ ...now, storedPlan, plan: mergeChange(now.plan, edited, storedPlan) })),
      async isRunElsewhere() {
        if (state.snapshot().runState !== 'idle') return false;
        const run = await fetchActivePlanRun(place).catch(() => null);
        const now = state.snapshot();
        return run !== null && run.id !== runIdOf(now) && now.runState === 'idle';
      },
      onLate: (edited) => keepLateWords({ typed }, editedWords(edited, state.snapshot().storedPlan)),
    }),
    marks: createCanvasMarks(place.messageId),
    typed,
    requests: {},
  };
}

type RequestKind = keyof PlanCardSession['requests'];

export function abortRequests(card: PlanCardSession, ...kinds: RequestKind[]) {
  for (const kind of kinds) {
    card.requests[kind]?.abort();
    card.requests[kind] = undefined;
  }
}

/** Silences the request of this kind that is under way. */
export function beginRequest(card: PlanCardSession, kind: RequestKind) {
  abortRequests(card, kind);
  const request = new AbortController();
  card.requests[kind] = request;
  return request.signal;
}

export const changeCard = (card: PlanCardSession, change: (state: PlanCardState) => Partial<PlanCardState>) =>
  card.state.set((state) => ({ ...state, ...change(state) }));

/** For a new start: no run that has ended until now comes back, by whatever clock. */
export const restartTimeOf = ({ state, input }: PlanCardSession) =>
  Math.max(Date.now(), lastEndOf(state.snapshot().outputs), lastEndOf(input.snapshot().stepOutputs));

const isAtRest = ({ runState, isAmending }: PlanCardState) => runState === 'idle' && !isAmending;

export const isEditable = (card: PlanCardSession) =>
  isAtRest(card.state.snapshot()) && !card.input.snapshot().isStreaming;

export const useRunId = (card: PlanCardSession) => useStore(card.state, runIdOf);
export const useRunState = (card: PlanCardSession) => useStore(card.state, ({ runState }) => runState);
export const useIsDrafting = (card: PlanCardSession) =>
  useStore(card.input, ({ isStreaming }) => isStreaming);

export function useIsEditable(card: PlanCardSession) {
  const isResting = useStore(card.state, isAtRest);
  const isDrafting = useIsDrafting(card);
  return isResting && !isDrafting;
}

/** Every row asks at every change, so it is worked out once for each. */
const staleKeys = new WeakMap<PlanCardState, Set<string>>();

function staleKeysOf(state: PlanCardState) {
  const keys = staleKeys.get(state) ?? computeStaleKeys(state.plan.steps, state.outputs);
  staleKeys.set(state, keys);
  return keys;
}

export const useIsStale = (card: PlanCardSession, key: string) =>
  useStore(card.state, (state) => staleKeysOf(state).has(key));
