import type { AgentToolEnd, AgentToolStart, HarnessToolCall } from '@/turns/data/turnTypes';

/** A tool call of a turn. It isn't stored, so the app only knows it if the turn ran on this screen. */
export type ToolExecution = {
  id: string;
  /** The service's name for the tool, such as "research.web_search". */
  toolName: string;
  displayName?: string;
  toolInput: Record<string, unknown>;
  status: 'pending' | 'executing' | 'completed' | 'failed';
  startedAt: number;
  completedAt?: number;
  description?: string;
  /** The connected app whose tool this is, such as "gmail". */
  toolkitSlug?: string;
  output?: unknown;
  error?: string;
  outputSummary?: unknown;
};

export const isStillRunning = ({ status }: Pick<ToolExecution, 'status'>) =>
  status === 'pending' || status === 'executing';

const STATUS_OF_CALL = { running: 'executing', error: 'failed', complete: 'completed' } as const;

/** An end with an unknown id closes a running call of the same tool. */
export function upsertTurnToolExecution(
  executions: ToolExecution[],
  { id, name, displayName, input, ...call }: HarnessToolCall,
  now = Date.now(),
): ToolExecution[] {
  const status = STATUS_OF_CALL[call.status];
  const hasEnded = status !== 'executing';
  const existing =
    executions.find((one) => one.id === id) ??
    // A start with an unknown id is a new call, even if the tool is already running.
    (hasEnded ? executions.find((one) => isStillRunning(one) && one.toolName === name) : undefined);
  if (!existing) {
    return [
      ...executions,
      { id, toolName: name, displayName, toolInput: { ...input }, status, startedAt: now },
    ];
  }
  return executions.map((one) =>
    one === existing ? { ...one, id, status, ...(hasEnded && { completedAt: now }) } : one,
  );
}

/** For agent mode. Other turns use `upsertTurnToolExecution`. */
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

/** Closes the call with this id, or else all running calls of the tool. */
export function endAgentTool(
  executions: ToolExecution[],
  { name, executionId, success, output, error, outputSummary }: AgentToolEnd,
  now = Date.now(),
): ToolExecution[] {
  const open = executions.filter(isStillRunning);
  const byId = open.filter(({ id }) => id === executionId);
  const ended = byId.length > 0 ? byId : open.filter(({ toolName }) => toolName === name);
  const status = success ? 'completed' : 'failed';
  return executions.map((one) =>
    ended.includes(one) ? { ...one, status, completedAt: now, output, error, outputSummary } : one,
  );
}

/** Completes the running calls of a turn that didn't report their end. */
export const settleOpenTurnTools = (executions: ToolExecution[] = []): ToolExecution[] =>
  executions.map((one) => (isStillRunning(one) ? { ...one, status: 'completed' } : one));
