import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { closeSheet, useSheet } from '@/chat/screen/stores/sheets';
import { lazySheet } from '@/ui/lazyPart';

const SaveReplySheet = lazySheet(() => import('./SaveReplySheet'), 'SaveReplySheet');

/** The key gives each reply a new sheet, in which nothing is selected yet. */
export function SaveOutput({ chat }: { chat: ChatSession }) {
  const reply = useSheet(chat, 'saveOutput');
  const close = () => closeSheet(chat, 'saveOutput');
  return reply ? <SaveReplySheet key={reply.id} chat={chat} reply={reply} onClose={close} /> : null;
}
