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

// During a voice call, the voice model passes longer work on to the assistant, as tasks. A task waits as an "order" in
// the outbox until a turn in the chat has begun its run. The bridge sends the tasks, follows their runs, and tells the
// voice model what happens.

export type BridgeOptions = {
  /** Tells the model something without asking it to speak. Replaces an unsent note `about` the same thing. */
  addOperationalContext: (text: string, about?: string) => void;
  /** Asks the model to tell the user something. The text may wait; `onSent` is called when the model gets it. */
  announceOperationalEvent: (text: string, about?: string, onSent?: () => void) => void;
  ensureChatId: () => Promise<string | null>;
  getContext?: () => VoiceTurnRequest['context'];
  getTurns: () => SpokenTurn[];
};

/** Everything outside the bridge, so that tests can replace it. */
export type BridgeWorld = Pick<
  typeof controls,
  'answerApproval' | 'answerQuestion' | 'steerRun' | 'cancelHarnessTurn'
> & {
  startHarnessTurn: typeof startHarnessTurn;
  orders: typeof voiceOrders;
  /** Whether the user has declined these questions in the chat. */
  isDismissed: (requestId: string) => boolean;
  /** Returns the chat's latest run if the user has answered these questions in the chat. */
  findRunOfAnswer: (requestId: string, chatId: string) => Promise<string | null>;
  untilOnline: () => Promise<unknown>;
  // Asks the chat screen to show the task's chat.
  handOff: (chatId: string | null) => void;
  clock: Clock;
  createId: () => string;
};

/** What the bridge stores about a task in addition to its `VoiceTask`. */
export type TaskRun = Pick<VoiceTurnRequest, 'conversation' | 'context' | 'clientUserMessageId'> & {
  chatId: Promise<string | null>;
  /** The task's message in the outbox (its "order"), until a run has taken it over. */
  orderId: string | null;
  turn?: HarnessTurnHandle;
  waitingForChatSince?: number;
  /** An answer that the run hasn't confirmed. If the run ends without using it, a new run gets it. */
  unconfirmedAnswer?: AnswerEffect;
  /** The ids of messages ("steers") that the user added before the run began. */
  earlySteers: string[];
};

export type Bridge = {
  call: BridgeOptions;
  world: BridgeWorld;
  state: Store<VoiceBridgeState>;
  /** By `clientTaskId`. */
  runs: Map<string, TaskRun>;
  /**
   * By the `callId` of an approval: how often the user had spoken when it was requested, and later when the model was
   * told to ask for it. Until they speak again, they can't have approved it. The end of a sentence that they had begun
   * before doesn't count.
   */
  userTurnsAtRequest: Map<string, number>;
  /** Whether the call has ended. Check it after every `await`. */
  isClosed: boolean;
  startNextTaskSoon: () => void;
};

export const taskOf = ({ state }: Bridge, id?: string | null) => findTask(state.snapshot(), id);

export const runOf = (bridge: Bridge, id: string) => bridge.runs.get(taskOf(bridge, id)?.clientTaskId ?? id);

export const countUserTurns = ({ call }: Bridge) =>
  call.getTurns().filter(({ role, transcript }) => role === 'user' && transcript.trim()).length;

/** The run continues at the service. */
export function stopFollowing(run?: TaskRun) {
  run?.turn?.detach();
  if (run) run.turn = undefined;
}

/**
 * After the call, the run continues at the service, or `orders` starts it later. `additions`: what the user has added
 * to the order.
 */
export function releaseRun({ world }: Bridge, run: TaskRun, additions?: string[]) {
  stopFollowing(run);
  if (run.orderId) world.orders.release(run.orderId, additions);
  run.orderId = null;
}

/**
 * Removes the order of a task that has begun or was cancelled. If the task couldn't start, marks the order as failed.
 */
export function updateOrders({ runs, state, world }: Bridge) {
  for (const { clientTaskId, runId, status } of state.snapshot().tasks) {
    const run = runs.get(clientTaskId);
    const isOrderOver = runId || status === 'failed' || status === 'cancelled';
    if (!run?.orderId || !isOrderOver) continue;
    if (status === 'failed' && !runId) world.orders.fail(run.orderId);
    else world.orders.remove(run.orderId);
    run.orderId = null;
  }
}

export function applyOutcome(bridge: Bridge, { state, narration, hasEnded }: VoiceFrameOutcome) {
  bridge.state.set(state);
  const { channel, text = '', about } = narration ?? {};
  const noteUserTurns = () => about && bridge.userTurnsAtRequest.set(about, countUserTurns(bridge));
  if (channel === 'spoken') bridge.call.announceOperationalEvent(text, about, noteUserTurns);
  else if (channel) bridge.call.addOperationalContext(text, about);
  if (hasEnded) bridge.startNextTaskSoon();
}
