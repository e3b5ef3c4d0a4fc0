import type { SteerEffect } from '../machine/bridgeState';
import { markSteerFailed } from '../machine/controls';
import { applyOutcome, type Bridge, taskOf } from './bridge';

/**
 * Sends a "steer" (an addition of the user) to a running task. If that fails, returns the reason and tells the model.
 */
export async function sendSteer(
  bridge: Bridge,
  { taskId, runId, chatId, content, messageId }: Omit<SteerEffect, 'kind'>,
) {
  // `gone`: the run has ended.
  const { ok, gone } = await bridge.world.steerRun({ chatId, runId, content, messageId });
  if (ok || bridge.isClosed) return;
  applyOutcome(bridge, markSteerFailed(bridge.state.snapshot(), taskId, messageId, gone ? 'gone' : 'error'));
  return gone
    ? 'The task already ended. Start a new task with the change.'
    : 'The change was not delivered. Please try again.';
}

/** Sends what the user added before the run began. */
export async function sendEarlySteers(bridge: Bridge, taskId: string, ids: string[]) {
  const task = taskOf(bridge, taskId);
  if (task?.status !== 'running' || !task.runId || !task.chatId) return;
  const { runId, chatId } = task;
  for (const { id, content } of task.steers.filter(({ id }) => ids.includes(id))) {
    if (bridge.isClosed) return;
    await sendSteer(bridge, { taskId, runId, chatId, content, messageId: id });
  }
}
