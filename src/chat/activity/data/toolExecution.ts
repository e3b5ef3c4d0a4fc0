import type { AgentToolEnd, AgentToolStart, HarnessToolCall } from '@/turns/data/turnTypes';

/** One tool call of a turn. Only the turn on screen has them: they aren't stored with the reply. */
export type ToolExecution = {
  id: string;
  /** As the service names it: "research.web_search". */
  toolName: string;
  displayName?: string;
  toolInput: Record<string, unknown>;
  /** The first two both mean that the call is under way. */
  status: 'pending' | 'executing' | 'completed' | 'failed';
  startedAt: number;
  completedAt?: number;
  description?: string;
  /** The connected app whose tool it is: "gmail". */
  toolkitSlug?: string;
  output?: unknown;
  error?: string;
  outputSummary?: unknown;
};

export const isOpenTool = ({ status }: Pick<ToolExecution, 'status'>) =>
  status === 'pending' || status === 'executing';

const STATUS_OF_CALL = { running: 'executing', error: 'failed', complete: 'completed' } as const;

/** Notes the start or the end of a harness call. An end whose id is unknown closes an open call of its tool. */
export function upsertTurnToolExecution(
  executions: ToolExecution[],
  { id, name, displayName, input, ...call }: HarnessToolCall,
  now = Date.now(),
): ToolExecution[] {
  const status = STATUS_OF_CALL[call.status];
  const hasEnded = status !== 'executing';
  const known =
    executions.find((one) => one.id === id) ??
    // A start with an id of its own is a second call beside the first.
    (hasEnded ? executions.find((one) => isOpenTool(one) && one.toolName === name) : undefined);
  if (!known) {
    return [
      ...executions,
      { id, toolName: name, displayName, toolInput: { ...input }, status, startedAt: now },
    ];
  }
  return executions.map((one) =>
    one === known ? { ...one, id, status, ...(hasEnded && { completedAt: now }) } : one,
  );
}

export const startAgentTool = (
  executions: ToolExecution[],
  { name, input, executionId, description, toolkitSlug, displayName }: AgentToolStart,
  now = Date.now(),
): ToolExecution[] => [
  ...executions,
  {
    id: executionId || `tool-${now}`,
    toolName: name,
    toolInput: input,
    status: 'executing',
    startedAt: now,
    description,
    toolkitSlug,
    displayName,
  },
];

/** Closes the call with the event's id. Only when there is none, all open calls of that tool. */
export function endAgentTool(
  executions: ToolExecution[],
  { name, executionId, success, output, error, outputSummary }: AgentToolEnd,
  now = Date.now(),
): ToolExecution[] {
  const open = executions.filter(isOpenTool);
  const byId = open.filter(({ id }) => id === executionId);
  const ended = byId.length > 0 ? byId : open.filter(({ toolName }) => toolName === name);
  const status = success ? 'completed' : 'failed';
  return executions.map((one) =>
    ended.includes(one) ? { ...one, status, completedAt: now, output, error, outputSummary } : one,
  );
}

/** When the turn has moved on, nobody tells of the end of its open calls any more. */
export const settleOpenTurnTools = (executions: ToolExecution[] = []): ToolExecution[] =>
  executions.map((one) => (isOpenTool(one) ? { ...one, status: 'completed' } : one));
