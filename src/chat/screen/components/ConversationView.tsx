/*
 * Chooses what the conversation area shows: the messages, a placeholder that says why they are
 * missing, or the empty conversation. The stored messages are first combined with the voice state
 * and captions, and the length of that result decides, so messages that are at hand are shown even
 * if the stored chat is not loaded. The message list is a lazily loaded part, fetched ahead by a
 * timer after mounting.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChatMessageList } from '@/chat/messages/stores/messageStore';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useStore } from '@/services/createStore';
import { DelayedSpinner } from '@/ui/DelayedSpinner';
import { lazyPart } from '@/ui/lazyPart';
import { SpokenHeading } from '@/ui/SpokenHeading';
import { captionsMode } from '@/voice/ui/stores/captionsMode';
import { displayMessages } from '../data/displayMessages';
import type { ChatSession } from '../stores/chatSession';
import { whyNotLoaded } from '../stores/conversation/conversation';
import { reloadChat } from '../stores/conversation/sync';
import { useIsVoiceActive } from '../stores/features/voice';
import { ChatHistoryPlaceholder } from './list/ChatHistoryLoader';
import { EmptyConversation } from './slots/EmptyConversation';

type Props = { chat: ChatSession; topInset: number };

const FIRST_PAINT_MS = 300;

/** The message list's code is only needed once there are messages, so it loads after the first paint. */
const Messages = lazyPart(() => import('./ConversationMessages'), 'ConversationMessages', DelayedSpinner);

export function ConversationView({ chat, topInset }: Props) {
  // Used as the key of the message list, so a new visit mounts a fresh list instead of reusing the
  // state of the previous one.
  const visitKey = useStore(chat.conversation, ({ visit }) => visit.key);
  const whyMissing = useStore(chat.stored, whyNotLoaded);
  const { t } = useLocalization();
  const title = useStore(chat.stored, ({ detail }) => detail?.title);
  const messages = displayMessages(useChatMessageList(chat.messages), {
    isActive: useIsVoiceActive(chat),
    captionsMode: useStore(captionsMode),
    captions: useStore(chat.voice, ({ captions }) => captions),
  });
  // Fetches the list's code even while the conversation is empty, so it can be ready by the first
  // message. Unmounting within the 300 ms cancels the timer.
  useEffect(() => {
    const timer = setTimeout(Messages.preload, FIRST_PAINT_MS);
    return () => clearTimeout(timer);
  }, []);

  // Must stay below the hooks, since they have to run in the same order whether or not there are
  // messages.
  if (messages.length > 0)
    return (
      <>
        <SpokenHeading level={1}>{title || t('navigation.newChat')}</SpokenHeading>
        <Messages key={visitKey} chat={chat} messages={messages} topInset={topInset} />
      </>
    );
  return (
    <View style={[styles.empty, { paddingTop: topInset }]}>
      {whyMissing ? (
        <ChatHistoryPlaceholder reason={whyMissing} onRetry={() => reloadChat(chat)} />
      ) : (
        <EmptyConversation chat={chat} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ empty: { flex: 1 } });
