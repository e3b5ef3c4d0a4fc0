import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useSheet } from '@/chat/screen/stores/sheets';
import { lazyPart } from '@/ui/lazyPart';

const SaveReplySheet = lazyPart(() => import('./SaveReplySheet'), 'SaveReplySheet');

/** Each reply gets a sheet of its own, in which nothing is chosen yet. */
export function SaveOutput({ chat }: { chat: ChatSession }) {
  const reply = useSheet(chat, 'saveOutput');
  return reply ? <SaveReplySheet key={reply.id} chat={chat} content={reply.content} /> : null;
}
