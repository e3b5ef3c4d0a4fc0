import type { OutgoingMessage } from '@/chat/messages/stores/outbox';
import { lazyModule } from '@/services/lazyModule';
import { extractPlanInterviewFromContent } from '@/turns/data/marks/planQuestions';
import type { ChatSession } from '../chatSession';

const interviewDrafts = lazyModule(() => import('@/plans/stores/interviewDrafts'));

/** Call this when the service has the answers. The reply that asked for them shows them, and their draft is deleted. */
export function settleInterview(chat: ChatSession, { chatId, interview }: OutgoingMessage) {
  if (!interview) return;
  const { messageId, content } = interview;
  chat.messages.change(messageId, () => ({ content }));
  const asked = extractPlanInterviewFromContent(content);
  if (asked) void interviewDrafts.load().then((drafts) => drafts.forgetInterviewDrafts(chatId, asked));
}
