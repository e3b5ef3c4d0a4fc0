import { filesToResend, type PendingAttachment } from '@/attachments/data/pendingAttachment';
import type { FollowUpSuggestion } from '@/chat/data/followUps';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { typedTextOf } from '@/chat/messages/data/typedTextOf';
import { readChosenFor } from '@/chat/messages/stores/chosenFor';
import { findOutgoing, forgetOutgoing, outbox } from '@/chat/messages/stores/outbox';
import { emitAppEvent } from '@/services/appEvents';
import { haptics } from '@/services/device/system/haptics';
import type { ChatSession } from '../chatSession';
import { packText } from '../send/parcel';
import { say } from '../send/say';
import { sendTurn } from '../send/sendTurn';
import { sendAgain } from '../send/unsentMessages';
import { openSheet } from '../sheets';
import { stopTurn } from '../turn/stopTurn';
import { isBusy, isRunning } from '../turn/turn';
import { changeConversation, chatIdOf, visitOf } from './conversation';
import { syncMessages } from './sync';

/**
 * Removes a message and all that follow it, on this device only. Later unsent messages stay, as the service doesn't have
 * them.
 */
function removeFrom(chat: ChatSession, messageId: string) {
  const laterUnsent = outbox
    .snapshot()
    .filter(({ id, status }) => status === 'unsent' && id !== messageId)
    .flatMap(({ id, replyId }) => [id, replyId]);
  const messageIds = chat.messages.removeFrom(messageId).filter((id) => !laterUnsent.includes(id));
  if (messageIds.length === 0) return;
  for (const id of messageIds) {
    visitOf(chat).removedIds.add(id);
    forgetOutgoing(id);
  }
  // Shows the unsent messages again.
  syncMessages(chat);
  const chatId = chatIdOf(chat);
  // The user may be writing in a reply's card, such as a plan. `keep` receives that text.
  if (chatId) emitAppEvent('replies-deleted', { chatId, messageIds, keep: chat.draft.prepend });
}

/** Returns the question that a reply answers, not a remark that the user has added while it was being written. */
function findUserMessageBefore(chat: ChatSession, replyId?: string) {
  const messages = chat.messages.getMessages();
  const replyIndex = messages.findIndex(({ id }) => id === replyId);
  return messages
    .slice(0, Math.max(replyIndex, 0))
    .findLast(({ role, harnessSteer }) => role === 'user' && !harnessSteer);
}

function putIntoComposer(chat: ChatSession, message: ChatMessage, attachments: PendingAttachment[]) {
  const text = typedTextOf(message);
  const { preset = null, skills = [] } = message.chosen ?? {};
  // Files that the user has chosen without writing anything are sent with this message: `putBack` finds its text there,
  // so they don't wait.
  if (!chat.draft.hasText()) chat.draft.prepend(text);
  chat.draft.putBack(text, { attachments, recipe: null, preset, skills });
  chat.draft.focusOnDesktop();
}

/** Puts a failed reply's question back into the composer. If the question itself is unsent, sends it again instead. */
export function retryReply(chat: ChatSession, replyId: string) {
  const unsent = outbox.snapshot().find((message) => message.replyId === replyId);
  if (unsent) return void sendAgain(chat, unsent);
  if (isRunning(chat)) stopTurn(chat);
  const userMessage = findUserMessageBefore(chat, replyId);
  if (!userMessage) return;
  removeFrom(chat, replyId);
  putIntoComposer(chat, userMessage, filesToResend(userMessage.attachments));
}

export function regenerateLastReply(chat: ChatSession) {
  const reply = chat.messages.getMessages().findLast(({ role }) => role === 'assistant');
  const userMessage = findUserMessageBefore(chat, reply?.id);
  if (isBusy(chat) || !reply || !userMessage) return;
  const unsent = findOutgoing(userMessage.id);
  if (unsent) return void sendAgain(chat, unsent);
  removeFrom(chat, reply.id);
  const { attachments: files, recipeMetadata: metadata, content: prompt } = userMessage;
  // With its recipe, the message is shown as a card again.
  const recipe = metadata ? { metadata, prompt } : null;
  void sendTurn(
    chat,
    packText(typedTextOf(userMessage), { files, chosen: { ...userMessage.chosen, recipe } }),
  );
}

export function editAndResend(chat: ChatSession, shown: ChatMessage) {
  const { id } = shown;
  // The caption of a call isn't a stored message, so there is nothing to remove.
  if (shown.liveMetadata?.isProvisional) return putIntoComposer(chat, shown, []);
  if (chat.messages.getMessage(id)?.role !== 'user') return;
  // A removed reply would go on streaming, and a message whose files are uploading would still be sent.
  if (isRunning(chat) || chat.conversation.snapshot().uploadingId === id) stopTurn(chat);
  // Its files may have been uploaded since the user opened its menu. Stopping may have returned it to the composer.
  const message = chat.messages.getMessage(id);
  if (!message) return;
  const unsent = findOutgoing(id);
  removeFrom(chat, id);
  // Of an unsent message, only `files` are uploaded.
  const files =
    unsent && !unsent.isUploaded
      ? [...unsent.attachments, ...filesToResend(unsent.files)]
      : filesToResend(message.attachments);
  putIntoComposer(chat, message, files);
}

export function openMessageActions(chat: ChatSession, message: ChatMessage) {
  haptics.mediumImpact();
  openSheet(chat, 'messageActions', message);
  void restoreChosen(chat, message.role === 'user' ? message : findUserMessageBefore(chat, message.id));
}

/** Finds out what the user had selected for a message, before they send it again. */
async function restoreChosen(chat: ChatSession, message?: ChatMessage) {
  if (!message || message.chosen) return;
  const chosen = await readChosenFor(message.id);
  if (chosen) chat.messages.change(message.id, () => ({ chosen }));
}

export function openSaveOutput(chat: ChatSession, message: ChatMessage) {
  const { role, isStreaming, content } = message;
  if (role === 'assistant' && !isStreaming && content.trim()) openSheet(chat, 'saveOutput', message);
}

export function toggleRecipeCard(chat: ChatSession, messageId: string) {
  const open = chat.conversation.snapshot().expandedRecipeIds;
  const others = open.filter((id) => id !== messageId);
  changeConversation(chat, {
    expandedRecipeIds: others.length < open.length ? others : [...open, messageId],
  });
}

export function chooseSuggestion(chat: ChatSession, { type, text }: FollowUpSuggestion) {
  if (type === 'send') void say(chat, text);
  if (type === 'fill') chat.draft.suggest(text);
  chat.draft.focusOnDesktop();
}
