/*
 * Draws an open chat by collecting state from the session's stores and handing it to the message
 * list as props and a row renderer. The list gets a header for earlier history, a footer for a
 * notice, and a callback that builds a row per message. State that concerns just the end of the
 * conversation is gathered once by a hook and passed to the one row whose id matches the last row.
 * User actions travel the other way, through functions that take the session as their first
 * argument, so no state is kept in this component.
 */
import type { RefObject } from 'react';
import type { View } from 'react-native';
import { useFollowUpSuggestions } from '@/chat/data/followUps';
import { ChatMessageRow } from '@/chat/messages/components/rows/ChatMessageRow';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { copyText } from '@/services/device/system/clipboard';
import { findLastRow } from '../data/displayMessages';
import type { ChatSession } from '../stores/chatSession';
import { lacksEarlierMessages, useChatId, visitOf, whyNotLoaded } from '../stores/conversation/conversation';
import {
  chooseSuggestion,
  openMessageActions,
  openSaveOutput,
  retryReply,
  toggleRecipeCard,
} from '../stores/conversation/messageActions';
import { loadOlderHistory, reloadChat } from '../stores/conversation/sync';
import {
  findTextsAfterInterview,
  submitPlanInterview,
  useAnsweredInterview,
  useDockedInterview,
  useSubmittedInterviewId,
} from '../stores/features/planInterview';
import { useVoiceWorkLabel } from '../stores/features/voice';
import { useConnectionNotice } from '../stores/turn/connectionNotice';
import { firstQuestionnaire } from '../stores/turn/interaction';
import { useIsRunning, useIsWorking } from '../stores/turn/turn';
import { ChatHistoryLoader, ChatHistoryNotice } from './list/ChatHistoryLoader';
import { ChatMessageList } from './list/ChatMessageList';
import { LoadingBubble } from './list/LoadingBubble';
import { PendingCard } from './slots/PendingCard';

type Props = { chat: ChatSession; messages: ChatMessage[]; topInset: number };

/** Shows the open conversation's messages, and below them a notice about the connection or background work. */
export function ConversationMessages({ chat, messages, topInset }: Props) {
  const chatId = useChatId(chat);
  const isRunning = useIsRunning(chat);
  // Undefined until the stored chat's detail exists, in which case the header shows no loader for
  // older messages.
  const hasOlder = useStore(chat.stored, ({ detail }) => detail?.hasOlderMessages);
  // Why the earlier messages are missing, such as "loading".
  const whyPastMissing = useStore(
    chat.stored,
    (stored) => lacksEarlierMessages(visitOf(chat)) && whyNotLoaded(stored),
  );
  const showsOlder = useStore(chat.conversation, (conversation) => conversation.showsOlder);
  // Optional chaining gives undefined when no questionnaire is open, so the list then receives no
  // request id.
  const questionRequestId = useStore(
    chat.interaction,
    (interaction) => firstQuestionnaire(interaction)?.requestId,
  );
  // The id of the message that the current turn is sending. It is undefined when the turn is idle,
  // has no parcel, or has one marked as automatic, so the list is not told of a sent message that
  // the user did not send themselves.
  const sentId = useStore(chat.turn, (state) => {
    // The idle state is checked first because `turn` is read only from the other states.
    const parcel = state.status === 'idle' ? undefined : state.turn.parcel;
    return parcel?.isAutomatic ? undefined : parcel?.message.id;
  });
  const voiceWork = useVoiceWorkLabel(chat);
  const hasBusyAgent = useStore(chat.conversation, (conversation) => conversation.hasBusyAgent);
  const { text } = useCopy(getChatScreenCopy);
  // A busy agent takes precedence over voice work, so if both go on at once just the agent's text
  // is shown.
  const backgroundWork = hasBusyAgent ? text('activity.agentGoesOn') : voiceWork;
  // The connection notice comes first, even during a run. Background work is the fallback, and
  // only while nothing runs. For example, with no connection notice and a busy agent, the footer
  // shows the agent's text when idle and disappears once a run starts.
  const notice = useConnectionNotice(chat).below ?? (isRunning ? null : backgroundWork);
  const lastRowProps = useLastRowProps(chat, messages);
  // While a run waits for the user, what they say in a call doesn't count as the last row.
  const isWaitingForUser = lastRowProps.pendingCard !== undefined;
  // Compared by id for each row below. That one match decides which row gets the run's state, the
  // suggestions and the `textStart` ref, so exactly this id must come from the same `messages`
  // that the list draws.
  const lastId = findLastRow(messages, isWaitingForUser)?.id;
  // At most one interview is docked. Its row is told so through `isDocked`, while the other rows
  // get false.
  const dockedInterviewId = useDockedInterview(messages)?.id;

  return (
    <ChatMessageList
      messages={messages}
      topInset={topInset}
      questionRequestId={questionRequestId}
      sentId={sentId}
      readsOlder={showsOlder}
      header={
        whyPastMissing ? (
          <ChatHistoryNotice reason={whyPastMissing} onRetry={() => reloadChat(chat)} />
        ) : (
          hasOlder && <ChatHistoryLoader disabled={isRunning} onLoad={() => loadOlderHistory(chat)} />
        )
      }
      footer={notice ? <LoadingBubble statusText={notice} /> : null}
      renderMessageRow={(message, textStart) => (
        <Row
          chat={chat}
          chatId={chatId}
          message={message}
          lastRowProps={message.id === lastId ? lastRowProps : undefined}
          isDocked={message.id === dockedInterviewId}
          textsAfterInterview={findTextsAfterInterview(message, messages)}
          textStart={message.id === lastId ? textStart : undefined}
        />
      )}
    />
  );
}

/** What only the last row shows: its run's state, and suggestions. */
function useLastRowProps(chat: ChatSession, messages: ChatMessage[]) {
  const status = useStore(chat.interaction, (interaction) => interaction.status);
  // Approvals and questionnaires count alike: one open request of either kind is enough to show
  // the pending card. The selector returns a boolean, so going from one request to two leaves its
  // result unchanged.
  const isAskingUser = useStore(
    chat.interaction,
    ({ approvals, questionnaires }) => approvals.length + questionnaires.length > 0,
  );
  const connection = useConnectionNotice(chat);
  const isExpected = useStore(chat.conversation, ({ wantsSuggestions }) => wantsSuggestions);
  // Suggestions are based on the newest assistant message that has finished. With a finished reply
  // A, a user message and a reply B still streaming, the content of A is passed; once B ends, it
  // is B's. Without a finished reply the content is undefined.
  const { suggestions, isLoading, clear } = useFollowUpSuggestions({
    chatId: useChatId(chat),
    lastMessageContent: messages.findLast(({ role, isStreaming }) => role === 'assistant' && !isStreaming)
      ?.content,
    enabled: isExpected,
  });

  // `useIsWorking` is a hook called inside this object, so nothing above may return early. A
  // status from the connection replaces the one from the interaction, which is used only if the
  // connection has none.
  return {
    isWaiting: !useIsWorking(chat),
    harnessStatus: connection.status ?? status,
    pendingCard: isAskingUser ? <PendingCard chat={chat} /> : undefined,
    followUps: {
      suggestions,
      isLoading,
      isExpected,
      // The session handles each chosen suggestion, whatever its type. Only one that fills in the
      // field has to be cleared here, because no turn begins that would remove it.
      onAction(suggestion: (typeof suggestions)[number]) {
        chooseSuggestion(chat, suggestion);
        // A suggestion that is sent removes all of them when its turn begins.
        if (suggestion.type === 'fill') clear();
      },
    },
  };
}

type RowProps = {
  chat: ChatSession;
  chatId: string | null;
  message: ChatMessage;
  /**
   * Its presence also marks the row as the last one: `Row` derives `isLastMessage` from it. Pass
   * undefined for the other rows, not an empty object.
   */
  lastRowProps?: ReturnType<typeof useLastRowProps>;
  /** Whether its plan interview is shown above the composer. */
  isDocked: boolean;
  textsAfterInterview?: string[];
  /** For the last reply: a ref to the beginning of its text. When the reply ends, the list keeps that in place. */
  textStart?: RefObject<View | null>;
};

/**
 * A component and not inline code in the render callback, because it calls hooks per message and
 * the number of messages changes. Each selector narrows shared state down to the answer for this
 * message's id.
 */
function Row({ chat, chatId, message, lastRowProps, isDocked, textsAfterInterview, textStart }: RowProps) {
  const { id } = message;
  const isRecipeExpanded = useStore(chat.conversation, ({ expandedRecipeIds }) =>
    expandedRecipeIds.includes(id),
  );
  // With no output being saved, the optional chaining yields undefined, which matches no message
  // id.
  const isBeingSaved = useStore(chat.sheets, ({ saveOutput }) => saveOutput?.id === id);
  const isSubmitting = useSubmittedInterviewId(chat) === id;
  const answered = useAnsweredInterview(id);

  return (
    <ChatMessageRow
      {...lastRowProps}
      item={message}
      messageStore={chat.messages}
      currentChatId={chatId}
      isLastMessage={lastRowProps !== undefined}
      textStart={textStart}
      planInterview={{
        isDocked,
        isSubmitting,
        answeredContent: answered,
        textsAfter: textsAfterInterview,
        // Binds the submission to this message's id, the same id that `isSubmitting` is compared
        // with above.
        onSubmit: (submission) => submitPlanInterview(chat, id, submission),
      }}
      isRecipeExpanded={isRecipeExpanded}
      onToggleRecipeExpand={(messageId) => toggleRecipeCard(chat, messageId)}
      onCopyMessage={copyText}
      onRetry={(replyId) => retryReply(chat, replyId)}
      onMessageLongPress={(pressed) => openMessageActions(chat, pressed)}
      onOpenSaveOutput={(reply) => openSaveOutput(chat, reply)}
      saveOutputMessageId={isBeingSaved ? id : null}
    />
  );
}
