import type { ChatRecord } from '@/chat/data/chats';

/** The sheet is open while it has a chat. */
type ChatSheetProps = { chat: ChatRecord | null; onClose: () => void };

/** Saving to contexts isn't built yet, so neither the drawer nor a folder offers it. */
export const CAN_ADD_TO_CONTEXTS: boolean = false;

/** Titled `context.addChatTitle`, confirmed with `context.addTo`. It closes when `reportChatAdded` says so. */
export function AddChatToContexts(_props: ChatSheetProps) {
  return null;
}

/** Sharing isn't built yet, so the drawer doesn't offer it. */
export const CAN_SHARE_CHAT: boolean = false;

export function ShareChat(_props: ChatSheetProps) {
  return null;
}
