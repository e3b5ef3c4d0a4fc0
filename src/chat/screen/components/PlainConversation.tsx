/*
 * Loads the list of chats, picks the first one and runs a complete conversation on it. The
 * components form a chain in which each waits for its data before mounting the next: first the
 * chats, then the stored messages, then the open chat. From there a local message store is what
 * the screen draws; stored rows only seed it and later add older messages at its start. Sending,
 * retrying and suggestions all act on that store and the chat's id.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type MessageRow, useChat } from '@/chat/data/chatDetail';
import { useChats } from '@/chat/data/chats';
import { useFollowUpSuggestions } from '@/chat/data/followUps';
import { ChatMessageRow } from '@/chat/messages/components/rows/ChatMessageRow';
import type { FollowUpSuggestionsProps } from '@/chat/messages/components/rows/FollowUpSuggestions';
import { type ChatMessage, mapStoredMessages } from '@/chat/messages/data/chatMessage';
import { messageToPlainText } from '@/chat/messages/data/plainText';
import { createChatMessageStore, useChatMessageList } from '@/chat/messages/stores/messageStore';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { createStore } from '@/services/createStore';
import { copyText } from '@/services/device/system/clipboard';
import { randomUuid } from '@/services/device/system/randomUuid';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { ErrorState } from '@/ui/ErrorState';
import { postTurn, retryTurn } from '../stores/plainTurn';
import { ChatMessageList, type ChatMessageListRef } from './ChatMessageList';
import { PlainComposer } from './PlainComposer';

const copyMessage = (text: string) => copyText(messageToPlainText(text));

/** The newest chat with a field to write in. The chat screen will take its place. */
export function PlainConversation() {
  const chats = useChats();
  // Data is checked before the error, so chats that are already there stay on screen if a later
  // fetch fails. An empty list gives an undefined id, which leads to a new chat.
  return chats.data ? <NewestChat id={chats.data[0]?.id} /> : <Waiting {...chats} />;
}

/** Stays with the chat that was the newest at first. */
function NewestChat({ id }: { id?: string }) {
  // The state keeps its first value, so a chat that later moves to the top of the list doesn't
  // replace the open one.
  const [knownId] = useState(id);
  // Passed as a function, so React makes the id once on mounting. It is used only if there was no
  // chat, and stays the same for the whole conversation.
  const [newId] = useState(randomUuid);
  const chat = useChat(knownId);
  // The open chat reads the stored messages once, when it creates its store, so it must not mount
  // before they are there. A new chat has nothing to wait for.
  if (knownId && !chat.data) return <Waiting {...chat} />;
  return <OpenChat {...chat} chatId={knownId ?? newId} />;
}

type OpenChatProps = Pick<ReturnType<typeof useChat>, 'data' | 'isLoadingOlder' | 'loadOlderMessages'>;

function OpenChat({ chatId, data, isLoadingOlder, loadOlderMessages }: OpenChatProps & { chatId: string }) {
  const { colors } = useTheme();
  const list = useRef<ChatMessageListRef>(null);
  const [draft] = useState(() => createStore(''));
  // Filled from the stored rows on the first render only. Later changes to `data` reach it through
  // the effect below.
  const [store] = useState(() => createChatMessageStore(mapStoredMessages(data?.messages ?? [])));
  const messages = useChatMessageList(store);
  const last = messages.at(-1);
  const isRunning = last?.isStreaming === true;

  const rows = data?.messages;
  // Runs when the stored rows change, such as after older ones were loaded. The update works on
  // the messages shown at that moment, so a reply that is streaming keeps its current text.
  useEffect(() => {
    if (rows) store.setMessages((shown) => withOlder(shown, rows));
  }, [store, rows]);

  function post(text: string) {
    postTurn(store, chatId, text);
    list.current?.scrollToEnd();
  }

  // The unfinished text of a streaming reply is not passed on, so it isn't used as the basis for
  // suggestions.
  const { suggestions, isLoading, clear } = useFollowUpSuggestions({
    chatId,
    lastMessageContent: isRunning ? '' : last?.content,
  });
  const followUps: FollowUpSuggestionsProps = {
    suggestions,
    isLoading,
    // Sending posts the text right away, while filling in puts it in the composer's draft for
    // editing. The suggestions are cleared after either, and for other types as well.
    onAction({ type, text }) {
      if (type === 'send') post(text);
      else if (type === 'fill') draft.set(text);
      clear();
    },
  };
  const [openCards, setOpenCards] = useState<string[]>([]);
  // Works on the latest list of open ids, so several toggles in quick succession don't overwrite
  // each other.
  const toggleCard = (id: string) =>
    setOpenCards((open) => (open.includes(id) ? open.filter((other) => other !== id) : [...open, id]));

  // Rows draw again when one of these changes, so they are made here and not for each row.
  const retry = (replyId: string) => retryTurn(store, chatId, replyId);
  // A failed load is swallowed here, so that it doesn't end as an unhandled rejection; the
  // messages shown stay as they are.
  const loadOlder = () => void loadOlderMessages().catch(() => {});

  return (
    <>
      <ChatMessageList
        ref={list}
        messages={messages}
        header={isLoadingOlder && <ActivityIndicator color={colors.mutedForeground} />}
        onStartReached={loadOlder}
        renderMessage={(message) => (
          <ChatMessageRow
            item={message}
            messageStore={store}
            currentChatId={chatId}
            isLastMessage={message === last}
            followUps={message === last ? followUps : undefined}
            isRecipeExpanded={openCards.includes(message.id)}
            onToggleRecipeExpand={toggleCard}
            onCopyMessage={copyMessage}
            onRetry={retry}
          />
        )}
      />
      <PlainComposer draft={draft} isDisabled={isRunning} onSend={post} />
    </>
  );
}

/** The list with those older rows that have been loaded since. */
function withOlder(shown: ChatMessage[], rows: MessageRow[]) {
  // Looks up where the first shown message stands among the stored rows. If the list starts at m3
  // and the rows are m1 to m5, the index is 2, so m1 and m2 go in front and the shown messages
  // stay untouched. With index 0 nothing is older, and with -1 the first message isn't stored or
  // the list is empty; both return the same array.
  const shownFrom = rows.findIndex(({ id }) => id === shown[0]?.id);
  return shownFrom > 0 ? [...mapStoredMessages(rows.slice(0, shownFrom)), ...shown] : shown;
}

/**
 * Serves both the chat list and a single chat, since it needs only `isError` and `refetch` from
 * the query's result.
 */
function Waiting({ isError, refetch }: { isError: boolean; refetch: () => unknown }) {
  const { colors } = useTheme();
  const { locale } = useLocalization();
  if (isError)
    return <ErrorState variant="screen" title={getSafeErrorCopy(locale).title} onRetry={refetch} />;
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={colors.primary} />
    </View>
  );
}

const styles = StyleSheet.create({ waiting: { flex: 1, justifyContent: 'center' } });
