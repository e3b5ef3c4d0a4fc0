import { askForArrival, findOutgoing, outbox } from '@/chat/messages/stores/outbox';
import { showChat } from '@/chat/screen/data/showChat';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { untilUserChange } from '@/services/session/userChange';
import { shorten } from '@/services/shorten';
import { untilOnline } from '@/services/useNetworkStatus';
import { watch } from '@/services/watchStores';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { chatIdOf } from '../conversation/conversation';

const LONGEST_QUOTE = 100;

/**
 * Tells the user that a message which they believe sent wasn't, unless its chat is open and shows that.
 * Returns true if the service has the message after all.
 */
export async function tellNotSent(chat: ChatSession, id: string): Promise<boolean> {
  await untilOnline(untilUserChange());
  const asked = findOutgoing(id);
  const isThere = asked?.status === 'unsent' && (await askForArrival(asked));
  const message = findOutgoing(id);
  if (isThere || message?.status !== 'unsent') return isThere === true;

  const { chatId, isNewChat, typed, text } = message;
  // A message without a chat goes back to the composer of a new conversation.
  const place = isNewChat ? null : chatId;
  const isSettled = () => findOutgoing(id)?.status !== 'unsent' || chatIdOf(chat) === place;
  if (isSettled()) return false;
  const settled = new AbortController();
  const stop = watch([outbox, chat.conversation], () => {
    if (isSettled()) settled.abort();
  });
  settled.signal.addEventListener('abort', () => stop());
  const { text: label } = currentCopy(getChatSecondaryCopy);
  showAlert(
    chatText('notSent.title'),
    `“${shorten(typed || text, LONGEST_QUOTE)}”`,
    [
      { text: chatText('action.notNow'), style: 'cancel' },
      { text: label('action.open'), onPress: () => showChat({ chatId: place ?? 'new' }) },
    ],
    { isUnexpected: true, until: settled.signal },
  );
  return false;
}
