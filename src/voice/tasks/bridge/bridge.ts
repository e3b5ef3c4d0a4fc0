import type { Store } from '@/services/createStore';
import type * as controls from '@/turns/data/harnessControls';
import type { HarnessTurnHandle, startHarnessTurn, VoiceTurnRequest } from '@/turns/data/voiceTurn';
import type { Clock } from '@/voice/engine/clock';
import {
  type AnswerEffect,
  findTask,
  type VoiceBridgeState,
  type VoiceFrameOutcome,
} from '../machine/bridgeState';
import type { SpokenTurn } from '../machine/conversationContext';
import type { voiceOrders } from '../orders';

/** The call, as its tasks need it. */
export type BridgeOptions = {
  /** Something for the model to know. Of what hasn't been told yet `about` the same, only the latest is. */
  addOperationalContext: (text: string, about?: string) => void;
  /** Something for the model to say. */
  announceOperationalEvent: (text: string, about?: string) => void;
  /** The chat in which tasks run; it is made when first asked for. */
  ensureChatId: () => Promise<string | null>;
  getContext?: () => VoiceTurnRequest['context'];
  getTurns: () => SpokenTurn[];
};

export type BridgeWorld = Pick<
  typeof controls,
  'answerApproval' | 'answerQuestion' | 'steerRun' | 'cancelHarnessTurn'
> & {
  startHarnessTurn: typeof startHarnessTurn;
  orders: typeof voiceOrders;
  untilOnline: () => Promise<unknown>;
  handOff: (chatId: string | null) => void;
  clock: Clock;
  createId: () => string;
};

/** What the bridge holds for one task, beside its record. */
export type TaskRun = Pick<VoiceTurnRequest, 'conversation' | 'context' | 'clientUserMessageId'> & {
  chatId: Promise<string | null>;
  /** Its message, until a run has it. */
  orderId: string | null;
  turn?: HarnessTurnHandle;
  /** When it began to wait for its chat, until it has a turn. */
  waitsSince?: number;
  /** Delivered, but not confirmed: should the run end on its question all the same, this continues the task. */
  answer?: AnswerEffect;
  /** The ids of what the user added before there was a run to tell. */
  earlySteers: string[];
};

export type Bridge = {
  call: BridgeOptions;
  world: BridgeWorld;
  state: Store<VoiceBridgeState>;
  /** By client task id. */
  runs: Map<string, TaskRun>;
  /** By call id of an approval: what the user had said when it was asked for. */
  saidBefore: Map<string, string>;
  /** The call is over. Whatever has waited for something looks at this first. */
  isClosed: boolean;
  /** Starts the next task in a moment, if the floor is free by then. */
  promoteSoon: () => void;
};

export const taskOf = ({ state }: Bridge, id?: string | null) => findTask(state.snapshot(), id);

export const runOf = (bridge: Bridge, id: string) => bridge.runs.get(taskOf(bridge, id)?.clientTaskId ?? id);

/** All that the user has said or typed in the call. */
export const saidByUser = ({ call }: Bridge) =>
  call
    .getTurns()
    .flatMap(({ role, transcript }) => (role === 'user' ? transcript.trim() : []))
    .join('\n');

export function detach(run?: TaskRun) {
  run?.turn?.detach();
  if (run) run.turn = undefined;
}

/** Its call is over: a run needs nobody who listens, and what no run has yet is carried out without the call. */
export function letGo({ world }: Bridge, run: TaskRun) {
  detach(run);
  if (run.orderId) world.orders.leave(run.orderId);
  run.orderId = null;
}

/** An order is the task's until a run has it, or there is to be none. */
export function settleOrders({ runs, state, world }: Bridge) {
  for (const { clientTaskId, runId, status } of state.snapshot().tasks) {
    const run = runs.get(clientTaskId);
    if (!run?.orderId || (!runId && status !== 'failed' && status !== 'cancelled')) continue;
    if (status === 'failed' && !runId) world.orders.fail(run.orderId);
    else world.orders.settle(run.orderId);
    run.orderId = null;
  }
}

export function takeOutcome(bridge: Bridge, { state, narration, hasEnded }: VoiceFrameOutcome) {
  bridge.state.set(state);
  if (narration?.channel === 'spoken') bridge.call.announceOperationalEvent(narration.text, narration.about);
  else if (narration) bridge.call.addOperationalContext(narration.text, narration.about);
  if (hasEnded) bridge.promoteSoon();
}
