import { buildPlanInterviewMarker, extractPlanInterviewFromContent } from '@/chat/data/markers/planQuestions';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { PlanInterviewSubmission } from '@/plans/data/questions/answerDrafts';
import { useStore } from '@/services/createStore';
import { lazyModule } from '@/services/lazyModule';
import { useLowWindow } from '@/ui/hooks/useLowWindow';
import type { ChatSession } from '../chatSession';
import { chatIdOf } from '../conversation/conversation';
import { fromText } from '../send/parcel';
import { sendTurn } from '../send/sendTurn';
import { isBusy, runningOf } from '../turn/turn';

const interviewDrafts = lazyModule(() => import('@/plans/stores/interviewDrafts'));

/** The last thing said, when it is a reply whose questions before a plan still wait. They dock above the composer. */
export function findDockedInterview(messages: ChatMessage[]): ChatMessage | undefined {
  const last = messages.findLast(({ content }) => content.trim());
  const interview = last?.role === 'assistant' ? extractPlanInterviewFromContent(last.content) : null;
  return interview?.status === 'pending' ? last : undefined;
}

/** In a low window the questions stand in their reply, where they scroll with all else. */
export function useDockedInterview(messages: ChatMessage[]) {
  const isLow = useLowWindow();
  return isLow ? undefined : findDockedInterview(messages);
}

/** The interview counts as answered at once, and its summary goes out, with its files, as a turn that plans. */
export async function submitPlanInterview(
  chat: ChatSession,
  messageId: string,
  { answers, summary, skipAll }: PlanInterviewSubmission,
) {
  const asked = chat.messages.getMessages().find(({ id }) => id === messageId)?.content ?? '';
  const interview = extractPlanInterviewFromContent(asked);
  if (isBusy(chat) || interview?.status !== 'pending') return;
  const show = (content: string) =>
    chat.messages.setMessages((messages) =>
      messages.map((message) => (message.id === messageId ? { ...message, content } : message)),
    );

  show(buildPlanInterviewMarker({ ...interview, answers, status: skipAll ? 'skipped' : 'answered' }));
  const chatId = chatIdOf(chat);
  const files = answers.flatMap((answer) => answer.files ?? []);
  const isSent = await sendTurn(
    chat,
    fromText(summary, { aiMode: 'plan', interviewMessageId: messageId, files }),
  );
  if (!isSent) return show(asked);

  // Should the service fail before it has the turn, the questions are open again.
  const forgetOnceTaken = () => {
    const running = runningOf(chat);
    if (running && !running.runId) return;
    stop();
    if (running)
      void interviewDrafts.load().then((drafts) => drafts.forgetInterviewDrafts(chatId, interview));
  };
  const stop = chat.turn.subscribe(forgetOnceTaken);
  forgetOnceTaken();
}

/** The reply whose interview the running turn answers. */
export const useSubmittedInterviewId = (chat: ChatSession) =>
  useStore(chat.turn, (state) =>
    state.status === 'idle' ? undefined : state.turn.parcel?.interviewMessageId,
  );
