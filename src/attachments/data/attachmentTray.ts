import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { whileUploading } from '@/services/unsentWork';
import type { PendingAttachment } from './pendingAttachment';

export const MAX_ATTACHMENTS = 5;

export const randomSuffix = () => Math.random().toString(36).slice(2, 8);
export const newAttachmentId = (prefix: string) => `${prefix}-${Date.now()}-${randomSuffix()}`;

type List = ReadOnlyStore<PendingAttachment[]> & {
  set: (attachments: PendingAttachment[]) => void;
};

export type AttachmentTray = ReturnType<typeof createAttachmentTray>;

/** Stands between a list of attachments and their sources, whose files come late. */
export function createAttachmentTray(list: List, max = MAX_ATTACHMENTS) {
  const reading = createStore<Promise<unknown>[]>([]);
  const freeSlots = () => Math.max(0, max - list.snapshot().length);

  return {
    ...list,
    max,
    freeSlots,

    /** What the user has put in already, and the list doesn't show yet: a send waits for it. */
    reading,
    /** The source gives true once all of it is in the list. It never fails. */
    async whileReading(source: Promise<unknown>) {
      reading.set((now) => [...now, source]);
      await whileUploading(source);
      reading.set((now) => now.filter((one) => one !== source));
    },

    /** Appends as many as there is room for by now, and tells whether there were any. */
    add(attachments: PendingAttachment[]) {
      const fitting = attachments.slice(0, freeSlots());
      if (fitting.length > 0) list.set([...list.snapshot(), ...fitting]);
      return fitting.length > 0;
    },
  };
}
