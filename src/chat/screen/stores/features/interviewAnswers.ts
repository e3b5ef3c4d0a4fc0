/*
 * Deletes the drafts of answers to a plan's questions once the message with the answers has
 * arrived.
 */
import type { OutgoingMessage } from '@/chat/messages/stores/outbox';
import { lazyModule } from '@/services/lazyModule';
import { extractPlanInterviewFromContent } from '@/turns/data/marks/planQuestions';

/**
 * Loaded on first use, so messages without an interview never need this code.
 */
const interviewDrafts = lazyModule(() => import('@/plans/stores/interviewDrafts'));

/** Call this when the service has the answers: deletes their draft. */
export function settleInterview({ chatId, interview }: OutgoingMessage) {
  // Without an interview, or if no questions can be read from its content, nothing is deleted.
  const asked = interview && extractPlanInterviewFromContent(interview.content);
  if (asked) void interviewDrafts.load().then((drafts) => drafts.forgetInterviewDrafts(chatId, asked));
}
