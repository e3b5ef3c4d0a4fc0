import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { trackUpload } from '@/services/unsentWork';
import type { PendingAttachment } from './pendingAttachment';

export const MAX_ATTACHMENTS = 5;

export const randomSuffix = () => Math.random().toString(36).slice(2, 8);
export const newAttachmentId = (prefix: string) => `${prefix}-${Date.now()}-${randomSuffix()}`;

type List = ReadOnlyStore<PendingAttachment[]> & {
  set: (attachments: PendingAttachment[]) => void;
};

export type AttachmentTray = ReturnType<typeof createAttachmentTray>;

/** The files attached to a message or a voice call, which `list` stores. */
export function createAttachmentTray(list: List, max = MAX_ATTACHMENTS) {
  const reading = createStore<Promise<unknown>[]>([]);
  const freeSlots = () => Math.max(0, max - list.snapshot().length);

  return {
    ...list,
    max,
    freeSlots,

    /** Files that are still being read, such as pasted ones. Sending waits for them. */
    reading,
    /**
     * Keeps a promise in `reading` until it ends. The promise must never reject, and must resolve to true if all files
     * were added: otherwise the waiting message isn't sent.
     */
    async whileReading(attaching: Promise<unknown>) {
      reading.set((now) => [...now, attaching]);
      await trackUpload(attaching);
      reading.set((now) => now.filter((one) => one !== attaching));
    },

    /** Adds as many attachments as still fit, and returns whether any did. */
    add(attachments: PendingAttachment[]) {
      const fitting = attachments.slice(0, freeSlots());
      if (fitting.length > 0) list.set([...list.snapshot(), ...fitting]);
      return fitting.length > 0;
    },
  };
}
