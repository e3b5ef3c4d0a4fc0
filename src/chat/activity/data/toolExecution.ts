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
