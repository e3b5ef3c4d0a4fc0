/*
 * Checks how the ends of tool calls are matched to running calls, for harness turns and for agent
 * mode.
 */
import { endAgentTool, startAgentTool, type ToolExecution, upsertTurnToolExecution } from './toolExecution';

const outline = (executions: ToolExecution[]) => executions.map(({ id, status }) => `${id} ${status}`);

test('two parallel calls of the same tool end independently', () => {
  const calls = [
    ['a', 'running'],
    ['b', 'running'],
    ['b', 'error'],
    ['unknown', 'complete'],
  ] as const;
  const harness = calls.reduce<ToolExecution[]>(
    (list, [id, status]) => upsertTurnToolExecution(list, { id, status, name: 'search' }),
    [],
  );
  // "b" is closed by its own id. "unknown" fits no call, so it closes "a", the one still running,
  // which takes over the new id.
  expect(outline(harness)).toEqual(['unknown completed', 'b failed']);

  const agent = ['a', 'b'].reduce<ToolExecution[]>(
    (list, executionId) => startAgentTool(list, { executionId, name: 'mail', input: {} }),
    [],
  );
  const end = (executionId: string) =>
    outline(endAgentTool(agent, { executionId, name: 'mail', success: false }));
  expect(end('b')).toEqual(['a executing', 'b failed']);
  // An empty id matches no call, so both running calls of the tool are closed.
  expect(end('')).toEqual(['a failed', 'b failed']);
});
