import { changeOutgoing, checkDelivery, findOutgoing, outbox } from '@/chat/messages/stores/outbox';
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

/** Tells the user that a message wasn't sent, unless its chat is open. Returns true if the service has it after all. */
export async function reportUnlessArrived(chat: ChatSession, id: string): Promise<boolean> {
  await untilOnline(untilUserChange());
  const messageBefore = findOutgoing(id);
  // Undefined if the service can't be reached.
  const isDelivered = messageBefore?.status === 'unsent' && (await checkDelivery(messageBefore));
  const message = findOutgoing(id);
  if (isDelivered || message?.status !== 'unsent') return isDelivered === true;

  const { chatId, isNewChat, typed, text } = message;
  // The message is being sent again or back in the composer, or the chat that shows it is open. With `isNewChat`, no chat
  // shows it: it waits until the composer of a new conversation is free.
  const isOutdated = () => findOutgoing(id)?.status !== 'unsent' || (!isNewChat && chatIdOf(chat) === chatId);
  if (isOutdated()) return false;
  const outdated = new AbortController();
  const stop = watch([outbox, chat.conversation], () => {
    if (isOutdated()) outdated.abort();
  });
  outdated.signal.addEventListener('abort', () => stop());
  const { text: label } = currentCopy(getChatSecondaryCopy);
  function open() {
    changeOutgoing(id, { isWanted: true });
    showChat({ chatId: (!isNewChat && chatId) || 'new' });
  }
  showAlert(
    chatText('notSent.title'),
    `“${shorten(typed || text, LONGEST_QUOTE)}”`,
    [
      { text: chatText('action.notNow'), style: 'cancel' },
      { text: label('action.open'), onPress: open },
    ],
    { isUnexpected: true, until: outdated.signal },
  );
  return false;
}
