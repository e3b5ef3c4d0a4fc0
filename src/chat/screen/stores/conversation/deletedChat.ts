import { createChat, invalidateChatLists } from '@/chat/data/chats';
import { changeOutgoing, forgetOutgoing, outbox } from '@/chat/messages/stores/outbox';
import { showAlert } from '@/services/alerts';
import { emitAppEvent } from '@/services/appEvents';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { shorten } from '@/services/shorten';
import { type Stop, watchValue } from '@/services/watchStores';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { canvasCode } from '../features/canvasCode';
import { chatIdOf, storedChatIdOf } from './conversation';
import { openConversation } from './openConversation';

const LONGEST_NAME = 40;

const askedChatIds = new Set<string>();
onUserChange(() => askedChatIds.clear());

/** The first message of a chat that was never created (`isNewChat`) returns to the composer by itself. */
const messagesFor = (chatId: string) =>
  outbox.snapshot().filter((message) => message.chatId === chatId && !message.isNewChat);

/** Tells the user that a chat was deleted, and offers to move what is unsent or unsaved to a new one. */
export async function handleDeletedChat(chat: ChatSession, chatId: string) {
  if (askedChatIds.has(chatId)) return;
  askedChatIds.add(chatId);
  const userChange = untilUserChange();
  const isOpen = chatIdOf(chat) === chatId;
  // The user may be writing in a reply's card, such as a plan. `keep` receives that text.
  emitAppEvent('replies-deleted', { chatId, keep: isOpen ? chat.draft.prepend : undefined });
  const documents = canvasCode.store();
  const titles = await documents.findUnsavedTitles(chatId);
  if (userChange.aborted) return;
  const unsentMessages = messagesFor(chatId);
  const names = [...titles, ...unsentMessages.map(({ typed, text }) => typed || text)]
    .map((name) => `“${shorten(name, LONGEST_NAME)}”`)
    .join(', ');
  invalidateChatLists();

  function leave() {
    askedChatIds.delete(chatId);
    // A message that the user has sent meanwhile would be lost with the chat, so ask again.
    if (messagesFor(chatId).length > 0) void handleDeletedChat(chat, chatId);
    else if (chatIdOf(chat) === chatId) openConversation(chat, null);
  }
  async function discard() {
    await documents.dropTexts(chatId);
    for (const { id } of unsentMessages) forgetOutgoing(id);
    leave();
  }
  async function moveToNewChat() {
    const newChat = await createChat({ title: titles[0] ?? '' }).catch(() => null);
    if (userChange.aborted) return;
    if (!newChat) return ask(chatText('error.createChat'));
    await documents.moveTexts(chatId, newChat.id);
    for (const { id, files, attachments, isUploaded } of messagesFor(chatId)) {
      // The last `files` are the uploaded attachments, which were deleted with the chat.
      const others = isUploaded ? files.slice(0, files.length - attachments.length) : files;
      const changes = {
        chatId: newChat.id,
        isNewChat: false,
        runId: undefined,
        files: others,
        isUploaded: false,
      };
      changeOutgoing(id, { ...changes, status: 'unsent' });
    }
    askedChatIds.delete(chatId);
    invalidateChatLists();
    openConversation(chat, newChat.id);
  }
  const ask = (message: string) =>
    showAlert(
      chatText('deleted.title'),
      message,
      [
        { text: chatText('deleted.discard'), style: 'destructive', onPress: discard },
        { text: chatText('deleted.keep'), onPress: moveToNewChat },
      ],
      { isUnexpected: true, cancelable: false },
    );

  if (names) ask(chatText('deleted.unsaved', { names }));
  // Nothing is unsaved, so this only cleans up.
  else if (chatIdOf(chat) !== chatId) void discard();
  else
    showAlert(chatText('deleted.title'), undefined, [{ onPress: leave }], {
      onDismiss: leave,
      isUnexpected: true,
    });
}

/** Whether the chat's first message, which creates it, is only being sent. */
const isBeingCreated = (id: string | null) =>
  outbox
    .snapshot()
    .some(({ chatId, isNewChat, status }) => chatId === id && isNewChat && status === 'sending');

/** Tells the user when the open chat no longer exists. */
export const startDeletedChat = (chat: ChatSession): Stop =>
  watchValue(
    [chat.stored],
    () => (chat.stored.snapshot().isGone && !isBeingCreated(chatIdOf(chat)) ? storedChatIdOf(chat) : null),
    (chatId) => {
      if (!chatId) return;
      if (chat.messages.getMessages().length > 0) void handleDeletedChat(chat, chatId);
      // The screen itself says that the chat is gone, but the lists still contain it.
      else invalidateChatLists();
    },
  );
