import { memo, type ReactNode, type RefObject } from 'react';
import type { View } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { formatMessageTimestamp } from '@/chat/messages/data/messageTimestamp';
import { plainTextOf } from '@/chat/messages/data/plainText';
import { type ChatMessageStore, useChatMessage } from '@/chat/messages/stores/messageStore';
import { useHasOthersTexts } from '@/chat/messages/stores/sentTexts';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import type { InterviewInReply } from '@/plans/components/questions/ReplyInterview';
import { Text } from '@/ui/controls/Text';
import { useToday } from '@/ui/hooks/useToday';
import { LocalErrorBoundary } from '@/ui/LocalErrorBoundary';
import { SpokenHeading } from '@/ui/SpokenHeading';
import { MediaGate } from '../images/MediaGate';
import { AssistantReply } from './AssistantReply';
import type { FollowUpSuggestionsProps } from './FollowUpSuggestions';
import { MessageEntryAnimator } from './MessageEntryAnimator';
import { UserMessage } from './UserMessage';

/** Callbacks need a stable identity, as the row re-renders when one of these props changes. */
export type ChatMessageRowProps = {
  /** The message when the list last rendered. The row itself subscribes to the store. */
  item: ChatMessage;
  messageStore: ChatMessageStore;
  isLastMessage: boolean;
  currentChatId?: string | null;

  /** For the last reply: a ref to the beginning of its text. */
  textStart?: RefObject<View | null>;
  /** Shown under the last reply: an approval or questions of its run. */
  pendingCard?: ReactNode;
  /** Whether the message's run is waiting for the user or for the connection. Also true without a run. */
  isWaiting?: boolean;
  harnessStatus?: string | null;
  followUps?: FollowUpSuggestionsProps;
  planInterview?: InterviewInReply;

  isRecipeExpanded?: boolean;
  onToggleRecipeExpand?: (messageId: string) => void;

  onCopyMessage: (text: string) => unknown;
  /** Gets the reply's id, because its index on screen differs from that in the store. */
  onRetry: (messageId: string) => void;
  onMessageLongPress?: (message: ChatMessage) => void;
  onOpenSaveOutput?: (message: ChatMessage) => void;
  /** The id of the message that is being saved to contexts. */
  saveOutputMessageId?: string | null;
};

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
  const hasOthersTexts = useHasOthersTexts(messageStore, props.currentChatId, message);
  const content = <Message {...props} message={message} timestamp={timestamp} />;
  return (
    <>
      <SpokenHeading level={2}>
        {text(message.role === 'user' ? 'speaker.user' : 'speaker.assistant')}
      </SpokenHeading>
      <LocalErrorBoundary subject={message} fallback={<PlainMessage message={message} />}>
        {message.role === 'user' ? (
          content
        ) : (
          <MediaGate chatId={props.currentChatId} isBlocking={hasOthersTexts}>
            {content}
          </MediaGate>
        )}
      </LocalErrorBoundary>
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
};
