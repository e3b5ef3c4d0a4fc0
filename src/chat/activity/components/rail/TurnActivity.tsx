import { useEffect } from 'react';
import { isAskQuestionnaireTool } from '@/chat/activity/data/openQuestionnaire';
import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { useHasAnsweredQuestions } from '@/chat/activity/stores/questionnaireMemory';
import { lazyPart } from '@/ui/lazyPart';
import { WorkingRow } from './WorkingRow';

export type TurnActivityProps = {
  executions?: ToolExecution[];
  reasoning?: string;
  isStreaming?: boolean;
  /** Whether a question or approval is shown in place of the activity. */
  waitingOnUser?: boolean;
  statusLabel?: string | null;
  /** Whether to show a row such as "Thinking", because the reply has no text yet. */
  showMark?: boolean;
  /** Whether the reply has text. */
  answered?: boolean;
  turnStartedAtMs?: number;
};

// Loaded when the first turn runs, as stored replies have neither steps nor thoughts.
const ActivityLine = lazyPart(() => import('./ActivityLine'), 'ActivityLine', WorkingRow);

/** Shows above a reply what its turn is doing or has done. */
export function TurnActivity({ executions = [], ...props }: TurnActivityProps) {
  const { reasoning, isStreaming, waitingOnUser } = props;
  const hasAnsweredQuestions = useHasAnsweredQuestions();
  useEffect(() => {
    if (isStreaming) ActivityLine.preload();
  }, [isStreaming]);

  // The question card has already shown what was asked.
  const visible =
    waitingOnUser || hasAnsweredQuestions
      ? executions.filter(({ toolName }) => !isAskQuestionnaireTool(toolName))
      : executions;
  if (visible.length === 0 && !reasoning) return <WorkingRow {...props} />;
  return <ActivityLine {...props} executions={visible} />;
}
