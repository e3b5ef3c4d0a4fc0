import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChatDraftFlags } from '@/chat/composer/stores/chatDraft';
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import {
  submitPlanInterview,
  useDockedInterview,
  useSubmittedInterviewId,
} from '@/chat/screen/stores/features/planInterview';
import { useStore } from '@/services/createStore';
import { Handover } from '@/ui/Handover';
import { heirProps } from '@/ui/hooks/useFocusHeir';
import { lazyPart } from '@/ui/lazyPart';

const PlanInterviewSheet = lazyPart(
  () => import('@/plans/components/questions/PlanInterviewSheet'),
  'PlanInterviewSheet',
);

/** The questions that the last reply asks before it plans. */
export function DockedInterview({ chat }: { chat: ChatSession }) {
  const chatId = useChatId(chat);
  const reply = useDockedInterview(useChatMessageList(chat.messages));
  const { isSlash } = useChatDraftFlags(chat.draft);
  const submittedId = useSubmittedInterviewId(chat);
  const statuses = useStore(chat.interaction, (interaction) => interaction.statuses);
  const place = useRef<View>(null);

  return (
    <View ref={place} {...heirProps} style={styles.place}>
      {reply && (
        <Handover key={reply.id} to={place}>
          <PlanInterviewSheet
            content={reply.content}
            chatId={chatId}
            isHidden={isSlash}
            isSubmitting={submittedId === reply.id}
            statuses={statuses}
            onSubmit={(submission) => submitPlanInterview(chat, reply.id, submission)}
          />
        </Handover>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ place: { flexShrink: 1, pointerEvents: 'box-none' } });
