import { useEffect } from 'react';
import { isAskQuestionnaireTool } from '@/chat/activity/data/openQuestionnaire';
import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { useHasRememberedQuestionnaire } from '@/chat/activity/stores/questionnaireMemory';
import { lazyPart } from '@/ui/lazyPart';
import { WorkingRow } from './WorkingRow';

export type TurnActivityProps = {
  executions?: ToolExecution[];
  reasoning?: string;
  isStreaming?: boolean;
  /** A card of the turn is open, and stands in for the activity. */
  waitingOnUser?: boolean;
  statusLabel?: string | null;
  /** Nothing of the reply is there yet. */
  showMark?: boolean;
  answered?: boolean;
  turnStartedAtMs?: number;
};

// Stored replies have neither steps nor thinking: the narration is loaded with the first turn that runs.
const ActivityLine = lazyPart(() => import('./ActivityLine'), 'ActivityLine', WorkingRow);

/** Above a reply: what its turn is doing, or did. */
export function TurnActivity({ executions = [], ...props }: TurnActivityProps) {
  const { reasoning, isStreaming, waitingOnUser } = props;
  const hasAnsweredQuestions = useHasRememberedQuestionnaire();
  useEffect(() => {
    if (isStreaming) ActivityLine.preload();
  }, [isStreaming]);

  const visible =
    waitingOnUser || hasAnsweredQuestions
      ? executions.filter(({ toolName }) => !isAskQuestionnaireTool(toolName))
      : executions;
  if (visible.length === 0 && !reasoning) return <WorkingRow {...props} />;
  return <ActivityLine {...props} executions={visible} />;
}
