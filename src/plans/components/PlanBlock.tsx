import { parsePlanFromMessage } from '../data/storedPlan';
import { PlanCard } from './card/PlanCard';
import { type InterviewInReply, ReplyInterview } from './questions/ReplyInterview';

type PlanBlockProps = {
  /** The whole text of the reply. */
  content: string;
  isStreaming: boolean;
  chatId?: string | null;
  messageId?: string;
  interview?: InterviewInReply;
};

/** Shows the questions that a reply asks before it plans, and the plan that it contains. */
export function PlanBlock({ content, isStreaming, chatId = null, messageId, interview }: PlanBlockProps) {
  const stored = parsePlanFromMessage(content);
  return (
    <>
      <ReplyInterview content={content} chatId={chatId} {...interview} />
      {stored && (
        <PlanCard
          key={`${chatId} ${messageId}`}
          stored={stored}
          isStreaming={isStreaming}
          chatId={chatId}
          messageId={messageId ?? null}
        />
      )}
    </>
  );
}
