import type { ChatSession } from '@/chat/screen/stores/chatSession';

/**
 * Under the last reply while `chat.interaction` holds an approval or a questionnaire. Their cards aren't
 * built yet; they answer through `send/answers.ts`.
 */
export function PendingCard(_props: { chat: ChatSession }) {
  return null;
}
