/*
 * Places the plan questions of a reply above the composer until they are answered. The reply is
 * derived from the message list, its answered state is looked up by id, and a submission goes back
 * to the session under the same id.
 */
import { StyleSheet, View } from 'react-native';
import { useChatDraftFlags } from '@/chat/composer/stores/chatDraft';
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import {
  submitPlanInterview,
  useAnsweredInterview,
  useDockedInterview,
  useSubmittedInterviewId,
} from '@/chat/screen/stores/features/planInterview';
import { useStore } from '@/services/createStore';
import { lazyRow } from '@/ui/lazyPanel';

const PlanInterviewSheet = lazyRow(
  () => import('@/plans/components/questions/PlanInterviewSheet'),
  'PlanInterviewSheet',
);

/** The questions that the last reply asks before it makes a plan. */
export function DockedInterview({ chat }: { chat: ChatSession }) {
  const chatId = useChatId(chat);
  const reply = useDockedInterview(useChatMessageList(chat.messages));
  // There may be no reply, but the hook still has to run on each render, hence the optional id.
  // The JSX checks `reply` first, so a missing id never counts as an open interview.
  const isAnswered = useAnsweredInterview(reply?.id) !== undefined;
  const { isSlash } = useChatDraftFlags(chat.draft);
  const submittedId = useSubmittedInterviewId(chat);
  const statuses = useStore(chat.interaction, (interaction) => interaction.statuses);

  // During a slash search the sheet is hidden and not removed, so answers it holds in its own
  // state survive. The key does the opposite for another reply: it starts a new sheet.
  return (
    <View style={styles.place}>
      {reply && !isAnswered && (
        <PlanInterviewSheet
          key={reply.id}
          content={reply.content}
          chatId={chatId}
          // The list of recipes takes their place.
          isHidden={isSlash}
          isSubmitting={submittedId === reply.id}
          statuses={statuses}
          onSubmit={(submission) => submitPlanInterview(chat, reply.id, submission)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ place: { flexShrink: 1, pointerEvents: 'box-none' } });
