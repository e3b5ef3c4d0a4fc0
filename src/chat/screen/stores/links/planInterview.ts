import { findMarkers } from '@/chat/data/markers/markerScanner';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { useStore } from '@/services/createStore';
import { isRecord, parseJson } from '@/services/parse';
import type { ChatSession } from '../chatSession';
import { sendChatTurn } from '../send/sendChatTurn';
import { isBusy } from '../turn/turn';

/** The payload as the reply carries it; the plans read it further. */
function readInterview(content: string) {
  if (!content.includes('[PLAN_INTERVIEW:')) return null;
  const payload = parseJson(findMarkers(content, ['PLAN_INTERVIEW'])[0]?.payload);
  return isRecord(payload) ? payload : null;
}

/** The last thing said, when it is a reply whose questions before a plan still wait. They dock above the composer. */
export function findDockedInterview(messages: ChatMessage[]): ChatMessage | undefined {
  const last = messages.findLast(({ content }) => content.trim());
  const interview = last?.role === 'assistant' && readInterview(last.content);
  return interview && (interview.status ?? 'pending') === 'pending' ? last : undefined;
}

export type InterviewSubmission = {
  messageId: string;
  answers: unknown[];
  summary: string;
  skipAll: boolean;
};

/** The interview counts as answered at once, and its summary goes out as a turn that plans. */
export function submitPlanInterview(
  chat: ChatSession,
  { messageId, answers, summary, skipAll }: InterviewSubmission,
) {
  if (isBusy(chat)) return;
  chat.messages.setMessages((messages) =>
    messages.map((message) => {
      const interview = message.id === messageId && readInterview(message.content);
      if (!interview) return message;
      const payload = { ...interview, answers, status: skipAll ? 'skipped' : 'answered' };
      return { ...message, content: `[PLAN_INTERVIEW:${JSON.stringify(payload)}]` };
    }),
  );
  void sendChatTurn(chat, summary, { aiMode: 'plan', interviewMessageId: messageId });
}

/** The reply whose interview the running turn answers. */
export const useSubmittedInterviewId = (chat: ChatSession) =>
  useStore(chat.turn, (state) => (state.status === 'idle' ? undefined : state.turn.send?.interviewMessageId));
