import { messageToPlainText } from '@/chat/messages/data/plainText';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { saveReplyToContexts } from '@/chat/screen/stores/features/saveOutput';
import { closeSheet } from '@/chat/screen/stores/sheets';
import { SaveOutputToContextSheet } from '@/contexts/components/SaveOutputToContextSheet';
import { useSaveOutputToContexts } from '@/contexts/data/saveToContexts';

export function SaveReplySheet({ chat, content }: { chat: ChatSession; content: string }) {
  const { mutateAsync, isPending } = useSaveOutputToContexts();
  return (
    <SaveOutputToContextSheet
      visible
      subject="reply"
      messagePreview={messageToPlainText(content)}
      isSaving={isPending}
      onSave={(contextIds) => saveReplyToContexts(chat, contextIds, mutateAsync)}
      onClose={() => closeSheet(chat, 'saveOutput')}
    />
  );
}
