import type { ReadOnlyStore } from '@/services/createStore';
import type { PendingAttachment } from './pendingAttachment';

export const MAX_ATTACHMENTS = 5;

export const randomSuffix = () => Math.random().toString(36).slice(2, 8);
export const newAttachmentId = (prefix: string) => `${prefix}-${Date.now()}-${randomSuffix()}`;

type List = ReadOnlyStore<PendingAttachment[]> & {
  set: (attachments: PendingAttachment[]) => void;
};

export type AttachmentTray = ReturnType<typeof createAttachmentTray>;

/** Stands between a list of attachments and the pickers, whose files come late. */
export function createAttachmentTray(list: List, max = MAX_ATTACHMENTS) {
  let message = 0;
  const freeSlots = () => Math.max(0, max - list.snapshot().length);

  return {
    ...list,
    max,
    freeSlots,

    /** The message was sent, or left: the files that are still on their way were meant for it. */
    dropAwaited() {
      message += 1;
    },

    /** To be called before the wait for files. */
    awaitFiles(isStillWanted = () => true) {
      const meantFor = message;
      const isWanted = () => message === meantFor && isStillWanted();
      return {
        isWanted,
        /** Appends as many as there is room for by then, and tells whether there were any. */
        add(attachments: PendingAttachment[]) {
          const fitting = isWanted() ? attachments.slice(0, freeSlots()) : [];
          if (fitting.length > 0) list.set([...list.snapshot(), ...fitting]);
          return fitting.length > 0;
        },
      };
    },
  };
}
