import { messageToPlainText } from '@/chat/messages/data/plainText';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { saveReplyToContexts } from '@/chat/screen/stores/features/saveOutput';
import { SaveOutputToContextSheet } from '@/contexts/components/SaveOutputToContextSheet';
import { useSaveOutputToContexts } from '@/contexts/data/saveToContexts';

type Props = { chat: ChatSession; content: string; onClose: () => void };

export function SaveReplySheet({ chat, content, onClose }: Props) {
  const { mutateAsync, isPending } = useSaveOutputToContexts();
  return (
    <SaveOutputToContextSheet
      visible
      subject="reply"
      messagePreview={messageToPlainText(content)}
      isSaving={isPending}
      onSave={(contextIds) => saveReplyToContexts(chat, contextIds, mutateAsync)}
      onClose={onClose}
    />
  );
}
