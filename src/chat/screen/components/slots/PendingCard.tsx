/*
 * Turns the state of a halted turn into cards the user can answer. The selectors pick one approval
 * and one questionnaire from `chat.interaction`, and the answers go back through the session's
 * send actions. If both exist, both are shown, with the approval on top.
 */
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import { filesInChat } from '@/chat/screen/data/filesInChat';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { answerCurrentQuestionnaire, decideApproval } from '@/chat/screen/stores/send/answers';
import { firstApproval, firstQuestionnaire } from '@/chat/screen/stores/turn/interaction';
import { useStore } from '@/services/createStore';
import { lazyPanel } from '@/ui/lazyPanel';

const HarnessApprovalCard = lazyPanel(
  () => import('@/chat/activity/components/HarnessApprovalCard'),
  'HarnessApprovalCard',
);
const HarnessQuestionCard = lazyPanel(
  () => import('@/chat/activity/components/questions/HarnessQuestionCard'),
  'HarnessQuestionCard',
);

/** Shows the approval or the questions that wait for the user, under the last reply. */
export function PendingCard({ chat }: { chat: ChatSession }) {
  const chatId = useChatId(chat);
  // The decision is sent with this approval's `callId`, so it stays tied to the call that was on
  // display. The same id is the key, and the next approval starts with a new card.
  const approval = useStore(chat.interaction, firstApproval);
  const questionnaire = useStore(chat.interaction, firstQuestionnaire);
  // Read for the files in the conversation, which the question card offers as assets. It also gets
  // the draft store, so it can work with the composer's text.
  const messages = useChatMessageList(chat.messages);

  return (
    <>
      {approval && (
        <HarnessApprovalCard
          key={approval.callId}
          approval={approval}
          onDecide={(decision) => decideApproval(chat, approval.callId, decision)}
        />
      )}
      {questionnaire && (
        <HarnessQuestionCard
          questionnaire={questionnaire}
          chatId={chatId}
          composerStore={chat.draft}
          assets={filesInChat(messages)}
          onAnswer={(answers, attached) => answerCurrentQuestionnaire(chat, answers, attached)}
        />
      )}
    </>
  );
}
