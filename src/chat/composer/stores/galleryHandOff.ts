import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { onUserChange } from '@/services/session/userChange';

type GalleryHandOff = { attachments: PendingAttachment[]; startNewChat: boolean };

const NOTHING: GalleryHandOff = { attachments: [], startNewChat: false };
let waiting = NOTHING;

/** Leaves library files for the chat screen, which takes them the next time it is shown. */
export function setPendingGalleryAttachments(
  attachments: PendingAttachment[],
  { startNewChat = false } = {},
) {
  waiting = { attachments: [...attachments], startNewChat };
}

export function consumePendingGalleryAttachments(): GalleryHandOff {
  const taken = waiting;
  waiting = NOTHING;
  return taken;
}

onUserChange(consumePendingGalleryAttachments);
