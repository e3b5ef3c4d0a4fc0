/*
 * Connects one reply to the sheet that saves it into contexts. The sheet is visible for as long as
 * it is mounted, so closing depends on the parent removing it in `onClose`.
 */
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { messageToPlainText } from '@/chat/messages/data/plainText';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { saveReplyToContexts } from '@/chat/screen/stores/features/saveOutput';
import { SaveOutputToContextSheet } from '@/contexts/components/SaveOutputToContextSheet';
import { useSaveOutputToContexts } from '@/contexts/data/saveToContexts';

type Props = { chat: ChatSession; reply: ChatMessage; onClose: () => void };

export function SaveReplySheet({ chat, reply, onClose }: Props) {
  // Turns the `null` of a chat without an id into `undefined`, so the id counts as absent.
  const chatId = useChatId(chat) ?? undefined;
  // The mutation is handed to `saveReplyToContexts`, while `isPending` from the same hook drives
  // the saving state.
  const { mutateAsync, isPending } = useSaveOutputToContexts();
  return (
    <SaveOutputToContextSheet
      visible
      subject="reply"
      messagePreview={messageToPlainText(reply.content)}
      isSaving={isPending}
      onSave={(contextIds) => saveReplyToContexts(chat, { reply, chatId }, contextIds, mutateAsync)}
      onClose={onClose}
    />
  );
}
