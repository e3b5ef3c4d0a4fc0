import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { lookUp } from '@/services/parse';
import { createTaskQueue } from '@/services/taskQueue';
import { activeTaskOf, createBridgeState, type ToolResponse, toolError } from '../machine/bridgeState';
import { promoteQueued } from '../machine/startTask';
import type { VoiceTask } from '../voiceTask';
import { isReadOnlyTaskTool } from '../voiceTaskTools';
import {
  type Bridge,
  type BridgeOptions,
  type BridgeWorld,
  releaseRun,
  taskOf,
  updateOrders,
} from './bridge';
import { failStart, followAnswerInChat, sendTask } from './followTurn';
import { CALL_ENDED, TASK_TOOLS } from './taskTools';

/** The pause between two tasks. */
const PROMOTION_DELAY_MS = 300;
const WATCHDOG_MS = 2500;
/** A task that waits longer for its chat has failed. */
const START_LIMIT_MS = 65_000;
const MAX_TOOL_CALLS = 512;

export type VoiceHarnessBridge = {
  /** Never rejects. `isCancelled` tells whether the model no longer waits for the result. */
  onCustomToolCall: (
    name: string,
    args: Record<string, unknown> | undefined,
    toolCall: { callId: string; isCancelled?: () => boolean },
  ) => Promise<ToolResponse>;
  /** The task that is starting, running or waiting for the user. */
  activeTask: ReadOnlyStore<VoiceTask | null>;
  /** Called when the call ends. Its tasks continue without it. */
  close: () => void;
};

/** Connects a voice call with its tasks: work that the voice model passes on to the assistant. */
export function openBridge(call: BridgeOptions, world: BridgeWorld): VoiceHarnessBridge {
  const { clock } = world;
  const state = createStore(createBridgeState());
  const activeTask = createStore<VoiceTask | null>(null);
  const startNextTaskSoon = () => clock.after(PROMOTION_DELAY_MS, startNextTask);
  const bridge: Bridge = {
    call,
    world,
    state,
    runs: new Map(),
    userTurnsAtRequest: new Map(),
    isClosed: false,
    startNextTaskSoon,
  };
  const toolCalls = new Map<string, { signature: string; response: Promise<ToolResponse> }>();
  const oneAtATime = createTaskQueue();
  state.subscribe(() => {
    updateOrders(bridge);
    activeTask.set(activeTaskOf(state.snapshot()) ?? null);
  });

  function startNextTask() {
    const promoted = promoteQueued(state.snapshot(), clock.now());
    state.set(promoted.state);
    if (promoted.effect) void sendTask(bridge, promoted.effect.taskId);
  }

  const stopWatchdog = clock.every(WATCHDOG_MS, () => {
    for (const [taskId, { waitingForChatSince }] of bridge.runs) {
      if (waitingForChatSince !== undefined && clock.now() - waitingForChatSince > START_LIMIT_MS)
        failStart(bridge, taskId, 'it never started');
    }
    const task = activeTaskOf(state.snapshot());
    if (task?.parked) void followAnswerInChat(bridge, task);
  });

  async function dispatch(name: string, args: Record<string, unknown>) {
    try {
      return await (lookUp(TASK_TOOLS, name)?.(bridge, args) ??
        toolError('Tool is not available in this voice session.'));
    } catch (error) {
      console.warn('[VoiceTasks] A tool failed:', name, error);
      return toolError('The request could not be confirmed. Check task status before trying again.');
    }
  }

  return {
    activeTask,

    async onCustomToolCall(name, args = {}, { callId, isCancelled }) {
      if (bridge.isClosed) return CALL_ENDED;
      // Read-only tools don't wait for other tools.
      if (isReadOnlyTaskTool(name)) return dispatch(name, args);

      const signature = JSON.stringify([name, args]);
      const earlier = toolCalls.get(callId);
      // If the model repeats a tool call, it gets the first response again.
      if (earlier?.signature === signature) return earlier.response;
      if (earlier) return toolError('This tool call id was already used for a different request.');
      if (toolCalls.size >= MAX_TOOL_CALLS)
        return toolError('This voice session has reached its task-control limit. Continue in the chat.');

      const response = oneAtATime(async () => {
        if (bridge.isClosed) return CALL_ENDED;
        if (isCancelled?.())
          return { status: 'cancelled', message: 'The tool call was cancelled before execution.' };
        return dispatch(name, args);
      });
      toolCalls.set(callId, { signature, response });
      return response;
    },

    close() {
      bridge.isClosed = true;
      stopWatchdog();
      for (const [taskId, run] of bridge.runs) {
        // A task that was sent but has no run yet is released by `sendTask`, after the response.
        if (run.turn && !run.turn.getRunId()) continue;
        const steers = taskOf(bridge, taskId)?.steers.filter(({ id }) => run.earlySteers.includes(id)) ?? [];
        const additions = steers.map(({ content }) => content);
        releaseRun(bridge, run, additions);
      }
      bridge.runs.clear();
      state.set(createBridgeState());
    },
  };
}
