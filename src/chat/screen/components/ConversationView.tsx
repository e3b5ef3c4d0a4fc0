import { StyleSheet, View } from 'react-native';
import { useFollowUpSuggestions } from '@/chat/data/followUps';
import { ChatMessageRow } from '@/chat/messages/components/rows/ChatMessageRow';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { messageToPlainText } from '@/chat/messages/data/plainText';
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import { useStore } from '@/services/createStore';
import { copyText } from '@/services/device/system/clipboard';
import { displayMessages, findLastRow } from '../data/displayMessages';
import type { ChatSession } from '../stores/chatSession';
import { useChatId } from '../stores/conversation/conversation';
import {
  chooseSuggestion,
  openMessageActions,
  openSaveOutput,
  retryReply,
  toggleRecipeCard,
} from '../stores/conversation/messageActions';
import { loadOlderHistory, reloadChat } from '../stores/conversation/sync';
import {
  findDockedInterview,
  submitPlanInterview,
  useSubmittedInterviewId,
} from '../stores/links/planInterview';
import { useIsVoiceActive, useVoiceWorkLabel } from '../stores/links/voice';
import { useConnectionNotice } from '../stores/turn/connectionNotice';
import { useIsRunning } from '../stores/turn/turn';
import { ChatHistoryLoader, ChatHistoryPlaceholder } from './list/ChatHistoryLoader';
import { ChatMessageList } from './list/ChatMessageList';
import { LoadingBubble } from './list/LoadingBubble';
import { EmptyConversation } from './slots/EmptyConversation';
import { PendingCard } from './slots/PendingCard';

type Props = { chat: ChatSession; topInset: number };

/** The messages, or what stands in their place while there are none. */
export function ConversationView({ chat, topInset }: Props) {
  const visitKey = useStore(chat.conversation, ({ visit }) => visit.key);
  const isLoading = useStore(chat.stored, (stored) => stored.isLoading);
  const hasFailed = useStore(chat.stored, ({ isError, detail }) => isError && !detail);
  const messages = displayMessages(useChatMessageList(chat.messages), {
    isActive: useIsVoiceActive(chat),
    captionsMode: useStore(chat.voice, ({ captionsMode }) => captionsMode),
    captions: useStore(chat.voice, ({ captions }) => captions),
  });

  if (messages.length > 0)
    return <Messages key={visitKey} chat={chat} messages={messages} topInset={topInset} />;
  return (
    <View style={[styles.empty, { paddingTop: topInset }]}>
      {isLoading || hasFailed ? (
        <ChatHistoryPlaceholder failed={hasFailed} onRetry={() => reloadChat(chat)} />
      ) : (
        <EmptyConversation chat={chat} />
      )}
    </View>
  );
}

function Messages({ chat, messages, topInset }: Props & { messages: ChatMessage[] }) {
  const chatId = useChatId(chat);
  const isRunning = useIsRunning(chat);
  const hasOlder = useStore(chat.stored, ({ detail }) => detail?.hasOlderMessages);
  const showsOlder = useStore(chat.conversation, (conversation) => conversation.showsOlder);
  const questionRequestId = useStore(chat.interaction, ({ questionnaire }) => questionnaire?.requestId);
  const voiceWork = useVoiceWorkLabel(chat);
  const notice = useConnectionNotice(chat).below ?? (isRunning ? null : voiceWork);
  const lastId = findLastRow(messages)?.id;
  const last = useLastRowProps(chat, messages);
  const dockedId = findDockedInterview(messages)?.id;

  return (
    <ChatMessageList
      messages={messages}
      topInset={topInset}
      questionRequestId={questionRequestId}
      preserveHistoryPosition={showsOlder && !isRunning}
      header={hasOlder && <ChatHistoryLoader disabled={isRunning} onLoad={() => loadOlderHistory(chat)} />}
      footer={notice ? <LoadingBubble statusText={notice} /> : null}
      renderMessage={(message) => (
        <Row
          chat={chat}
          chatId={chatId}
          message={message}
          last={message.id === lastId ? last : undefined}
          isDocked={message.id === dockedId}
        />
      )}
    />
  );
}

/** What only the last row shows: the state of its run, and what could be said next. */
function useLastRowProps(chat: ChatSession, messages: ChatMessage[]) {
  const status = useStore(chat.interaction, (interaction) => interaction.status);
  const isWaiting = useStore(chat.interaction, ({ approval, questionnaire }) =>
    Boolean(approval ?? questionnaire),
  );
  const connection = useConnectionNotice(chat);
  const { suggestions, isLoading, clear } = useFollowUpSuggestions({
    chatId: useChatId(chat),
    lastMessageContent: messages.findLast(({ role, isStreaming }) => role === 'assistant' && !isStreaming)
      ?.content,
    enabled: useStore(chat.conversation, ({ wantsSuggestions }) => wantsSuggestions),
  });

  return {
    harnessStatus: connection.status ?? status,
    pendingCard: isWaiting ? <PendingCard chat={chat} /> : undefined,
    followUps: {
      suggestions,
      isLoading,
      onAction(suggestion: (typeof suggestions)[number]) {
        chooseSuggestion(chat, suggestion);
        clear();
      },
    },
  };
}

type RowProps = {
  chat: ChatSession;
  chatId: string | null;
  message: ChatMessage;
  last?: ReturnType<typeof useLastRowProps>;
  /** Its interview stands above the composer. */
  isDocked: boolean;
};

const copyMessage = (text: string) => copyText(messageToPlainText(text));

function Row({ chat, chatId, message, last, isDocked }: RowProps) {
  const { id } = message;
  const isRecipeExpanded = useStore(chat.conversation, ({ expandedRecipeIds }) =>
    expandedRecipeIds.includes(id),
  );
  const isBeingSaved = useStore(chat.sheets, ({ saveOutput }) => saveOutput?.id === id);
  const isSubmitting = useSubmittedInterviewId(chat) === id;

  return (
    <ChatMessageRow
      {...last}
      item={message}
      messageStore={chat.messages}
      currentChatId={chatId}
      isLastMessage={last !== undefined}
      planInterview={{
        isDocked,
        isSubmitting,
        onSubmit: (submission) => submitPlanInterview(chat, id, submission),
      }}
      isRecipeExpanded={isRecipeExpanded}
      onToggleRecipeExpand={(messageId) => toggleRecipeCard(chat, messageId)}
      onCopyMessage={copyMessage}
      onRetry={(replyId) => retryReply(chat, replyId)}
      onMessageLongPress={(pressed) => openMessageActions(chat, pressed)}
      onOpenSaveOutput={(reply) => openSaveOutput(chat, reply)}
      saveOutputMessageId={isBeingSaved ? id : null}
    />
  );
}

const styles = StyleSheet.create({ empty: { flex: 1 } });
