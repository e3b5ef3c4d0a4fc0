import { createChat, markListsStale } from '@/chat/data/chats';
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

/** Until its user has answered, a deleted chat isn't asked about again. */
const asked = new Set<string>();
onUserChange(() => asked.clear());

/** Those that were to make the chat return to the composer by themselves. */
const messagesFor = (chatId: string) =>
  outbox.snapshot().filter((message) => message.chatId === chatId && !message.isNewChat);

/** Somebody has deleted the chat, here or on another device. What it would take along is offered to its user. */
export async function tellChatDeleted(chat: ChatSession, chatId: string) {
  if (asked.has(chatId)) return;
  asked.add(chatId);
  const stay = untilUserChange();
  const isOpen = chatIdOf(chat) === chatId;
  emitAppEvent('replies-gone', { chatId, keep: isOpen ? chat.draft.prepend : undefined });
  const texts = canvasCode.store();
  const titles = await texts.findUnsavedTitles(chatId);
  if (stay.aborted) return;
  const offered = messagesFor(chatId);
  const names = [...titles, ...offered.map(({ typed, text }) => typed || text)]
    .map((name) => `“${shorten(name, LONGEST_NAME)}”`)
    .join(', ');
  markListsStale();

  function leave() {
    asked.delete(chatId);
    // Sent while this was being told, it would be gone with the chat.
    if (messagesFor(chatId).length > 0) void tellChatDeleted(chat, chatId);
    else if (chatIdOf(chat) === chatId) openConversation(chat, null);
  }
  async function discard() {
    await texts.dropTexts(chatId);
    for (const { id } of offered) forgetOutgoing(id);
    leave();
  }
  async function keep() {
    const made = await createChat({ title: titles[0] ?? '' }).catch(() => null);
    if (stay.aborted) return;
    if (!made) return ask(chatText('error.createChat'));
    await texts.moveTexts(chatId, made.id);
    for (const { id, files, attachments, isUploaded } of messagesFor(chatId)) {
      // What was uploaded for the chat went with it.
      const others = isUploaded ? files.slice(0, files.length - attachments.length) : files;
      const place = { chatId: made.id, isNewChat: false, runId: undefined, files: others, isUploaded: false };
      changeOutgoing(id, { ...place, status: 'unsent' });
    }
    asked.delete(chatId);
    markListsStale();
    openConversation(chat, made.id);
  }
  const ask = (message: string) =>
    showAlert(
      chatText('deleted.title'),
      message,
      [
        { text: chatText('deleted.discard'), style: 'destructive', onPress: discard },
        { text: chatText('deleted.keep'), onPress: keep },
      ],
      { isUnasked: true, cancelable: false },
    );

  if (names) ask(chatText('deleted.unsaved', { names }));
  else if (chatIdOf(chat) !== chatId) void discard();
  else
    showAlert(chatText('deleted.title'), undefined, [{ onPress: leave }], {
      onDismiss: leave,
      isUnasked: true,
    });
}

/** Tells when the chat on screen no longer exists. One that was never shown has a page in its place that says so. */
export const startDeletedChat = (chat: ChatSession): Stop =>
  watchValue(
    [chat.stored],
    () => (chat.stored.snapshot().isGone ? storedChatIdOf(chat) : null),
    (chatId) => {
      if (!chatId) return;
      if (chat.messages.getMessages().length > 0) void tellChatDeleted(chat, chatId);
      // A list has led here.
      else markListsStale();
    },
  );
