import type { ChatSession } from '@/chat/screen/stores/chatSession';

/** The contexts aren't built yet, so no reply offers to be saved to them. */
export const CAN_SAVE_OUTPUT: boolean = false;

/** The sheet that is open on `useSheet(chat, 'saveOutput')`. It saves through `saveReplyToContexts`. */
export function SaveOutput(_props: { chat: ChatSession }) {
  return null;
}
