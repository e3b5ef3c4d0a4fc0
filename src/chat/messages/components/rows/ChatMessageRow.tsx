import { memo, type ReactNode, type RefObject } from 'react';
import type { View } from 'react-native';
import type { Occasion } from '@/canvas/data/replies/mayOpen';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { formatMessageTimestamp } from '@/chat/messages/data/messageTimestamp';
import { knewLetters } from '@/chat/messages/data/othersTexts';
import { plainTextOf } from '@/chat/messages/data/plainText';
import { type ChatMessageStore, useChatMessage } from '@/chat/messages/stores/messageStore';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import type { InterviewInReply } from '@/plans/components/questions/ReplyInterview';
import { Text } from '@/ui/controls/Text';
import { FailsAlone } from '@/ui/FailsAlone';
import { useToday } from '@/ui/hooks/useToday';
import { SpokenHeading } from '@/ui/SpokenHeading';
import { AssistantReply } from './AssistantReply';
import type { FollowUpSuggestionsProps } from './FollowUpSuggestions';
import { MessageEntryAnimator } from './MessageEntryAnimator';
import { UserMessage } from './UserMessage';

/** Keep the callbacks' identity: a row draws again when one of these changes. */
export type ChatMessageRowProps = {
  /** As the list knows it; the row itself follows the store. */
  item: ChatMessage;
  messageStore: ChatMessageStore;
  isLastMessage: boolean;
  currentChatId?: string | null;

  /** Of the last reply: gets the place where its words begin. */
  textStart?: RefObject<View | null>;
  /** Under the last message: the approval or the questions that its run waits for. */
  pendingCard?: ReactNode;
  /** Its run, if it has one, waits for the user or for a connection. */
  isWaiting?: boolean;
  /** What the running turn says of itself. */
  harnessStatus?: string | null;
  followUps?: FollowUpSuggestionsProps;
  planInterview?: InterviewInReply;

  isRecipeExpanded?: boolean;
  onToggleRecipeExpand?: (messageId: string) => void;

  onCopyMessage: (text: string) => unknown;
  /** Gets the id of the reply that failed: its place in the list on screen isn't that in the store. */
  onRetry: (messageId: string) => void;
  /** On which depends what of a reply may open by itself. */
  occasionOf: (replyId: string) => Occasion;
  onMessageLongPress?: (message: ChatMessage) => void;
  onOpenSaveOutput?: (message: ChatMessage) => void;
  /** The message that is being saved to contexts. */
  saveOutputMessageId?: string | null;
};

/** One message of the conversation. */
export const ChatMessageRow = memo(function ChatMessageRow(props: ChatMessageRowProps) {
  return (
    <MessageEntryAnimator messageId={props.item.id}>
      <CurrentMessage {...props} />
    </MessageEntryAnimator>
  );
});

function CurrentMessage({ item, messageStore, ...props }: ChatMessageRowProps) {
  const message = useChatMessage(messageStore, item);
  const { intlLocale } = useLocalization();
  const timestamp = formatMessageTimestamp(message.createdAt, intlLocale, useToday());
  const Message = message.role === 'user' ? UserMessage : AssistantReply;
  const { text } = useCopy(getChatScreenCopy);
  const holdsForeign = message.role === 'assistant' && knewLetters(message, messageStore.getMessages());
  return (
    <>
      <SpokenHeading level={2}>
        {text(message.role === 'user' ? 'speaker.user' : 'speaker.assistant')}
      </SpokenHeading>
      <FailsAlone subject={message} fallback={<PlainMessage message={message} />}>
        <Message {...props} message={message} timestamp={timestamp} holdsForeign={holdsForeign} />
      </FailsAlone>
    </>
  );
}

function PlainMessage({ message }: { message: ChatMessage }) {
  return (
    <Text selectable size={16} lineHeight={24} style={{ paddingVertical: 12 }}>
      {plainTextOf(message)}
    </Text>
  );
}

export type MessageViewProps = Omit<ChatMessageRowProps, 'item' | 'messageStore'> & {
  message: ChatMessage;
  timestamp: ReturnType<typeof formatMessageTimestamp>;
  /** What a foreign host would send for the reply is fetched by a press. */
  holdsForeign: boolean;
};
