import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { onUserChange } from '@/services/session/userChange';

type GalleryHandOff = { attachments: PendingAttachment[]; startNewChat: boolean };

const NOTHING: GalleryHandOff = { attachments: [], startNewChat: false };
let waiting = NOTHING;

/** Leaves files of the library for the chat screen, which takes them when it is shown next. */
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
