import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { disableUntrustedMarkers } from '@/chat/messages/data/untrustedMarkers';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import { outbox } from '@/chat/messages/stores/outbox';
import type { PlanInterviewSubmission } from '@/plans/data/questions/answerDrafts';
import { useStore } from '@/services/createStore';
import {
  buildPlanInterviewMarker,
  extractPlanInterviewFromContent,
  PLAN_INTERVIEW_MARKER,
} from '@/turns/data/marks/planQuestions';
import { useLowScreen } from '@/ui/hooks/useLowWindow';
import type { ChatSession } from '../chatSession';
import { packText } from '../send/parcel';
import { sendTurn } from '../send/sendTurn';
import { isBusy } from '../turn/turn';

/** Returns the last message if it has open questions about a plan. These are shown above the composer. */
export function findDockedInterview(messages: ChatMessage[]): ChatMessage | undefined {
  const last = messages.findLast(({ content }) => content.trim());
  const reply = last && disableUntrustedMarkers(last, messages);
  const interview = reply?.role === 'assistant' ? extractPlanInterviewFromContent(reply.content) : null;
  return interview?.status === 'pending' ? reply : undefined;
}

/** In a low window, the questions stay in their reply, where they can be scrolled. */
export function useDockedInterview(messages: ChatMessage[]) {
  const isLow = useLowScreen();
  return isLow ? undefined : findDockedInterview(messages);
}

/** Sends the answers as a turn. If the service refuses it, the message can be sent again like any other. */
export async function submitPlanInterview(
  chat: ChatSession,
  messageId: string,
  { answers, summary, skipAll }: PlanInterviewSubmission,
) {
  const reply = chat.messages.getMessage(messageId);
  const interview =
    reply &&
    extractPlanInterviewFromContent(disableUntrustedMarkers(reply, chat.messages.getMessages()).content);
  if (isBusy(chat) || interview?.status !== 'pending' || findAnswerTo(messageId)) return;
  const status = skipAll ? 'skipped' : 'answered';
  const content = buildPlanInterviewMarker({ ...interview, answers, status });
  const files = answers.flatMap((answer) => answer.files ?? []);
  await sendTurn(chat, packText(summary, { interview: { messageId, content }, files }));
}

const findAnswerTo = (messageId?: string) =>
  outbox.snapshot().find(({ interview }) => interview && interview.messageId === messageId);

/**
 * If the reply asks questions about a plan, returns what the user wrote after it. The service stores the answers only
 * there.
 */
export const findTextsAfterInterview = ({ id, content }: ChatMessage, messages: ChatMessage[]) =>
  content.includes(PLAN_INTERVIEW_MARKER)
    ? messages
        .slice(messages.findIndex((message) => message.id === id))
        .flatMap((message) => (message.role === 'user' ? userMessageText(message.content) : []))
    : undefined;

/** Returns the marker of the interview with its answers, while these are being sent or wait to be sent again. */
export const useAnsweredInterview = (messageId?: string) =>
  useStore(outbox, () => findAnswerTo(messageId)?.interview?.content);

/** The id of the reply whose questions the running turn answers. */
export const useSubmittedInterviewId = (chat: ChatSession) =>
  useStore(chat.turn, (state) =>
    state.status === 'idle' ? undefined : state.turn.parcel?.message.interview?.messageId,
  );
