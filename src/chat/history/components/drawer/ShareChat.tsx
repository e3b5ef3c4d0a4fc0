import type { ChatRecord } from '@/chat/data/chats';

/** Sharing isn't built yet, so the drawer doesn't offer it. */
export const CAN_SHARE_CHAT: boolean = false;

/** The sheet is open while it has a chat. */
export function ShareChat(_props: { chat: ChatRecord | null; onClose: () => void }) {
  return null;
}
