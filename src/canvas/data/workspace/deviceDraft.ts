import { reportUnsentWork } from '@/services/unsentWork';
import { removeCanvasDraft, saveCanvasDraft } from './canvasDrafts';
import type { LocalDraft } from './compareWorkspaces';

/**
 * The latest sync (`startDraftSync`) of each chat, which alone writes the device's draft. If the user has reopened a
 * chat, the earlier sync may still be sending.
 */
const currentSyncs = new Map<string, symbol>();

export const isBeingSynced = (chatId: string) => currentSyncs.has(chatId);

type Unsent = LocalDraft & { hasConflict: boolean };

/**
 * Stores a chat's unsent changes on the device. Once the service has everything, `findUnsent` returns null, and the
 * draft is deleted.
 */
export function keepDeviceDraft(chatId: string, userId: string | null, findUnsent: () => Unsent | null) {
  const sync = Symbol(chatId);
  currentSyncs.set(chatId, sync);
  const isCurrentSync = () => currentSyncs.get(chatId) === sync;
  let lackedRoom = false;

  function reportUnsent(unsent: Unsent | null) {
    // "waiting": the user has to choose between two texts.
    const state = unsent?.hasConflict ? 'waiting' : 'sending';
    reportUnsentWork(`canvas ${chatId}`, unsent ? [{ kind: 'canvas', owner: userId, state }] : []);
  }

  async function storeOrDelete() {
    if (!isCurrentSync()) return;
    const unsent = findUnsent();
    reportUnsent(unsent);
    if (!unsent) return removeCanvasDraft(chatId);
    const { hasConflict: _, ...draft } = unsent;
    lackedRoom = !(await saveCanvasDraft(chatId, draft, userId));
  }

  return {
    /** A newer sync of this chat has read these changes from the device, unless there was no room to store them. */
    isSentByNewerSync: () => !isCurrentSync() && !lackedRoom,
    storeOrDelete,
    /** The next `storeOrDelete` stores the changes. */
    noteChange: () => reportUnsent(findUnsent()),
    end() {
      if (isCurrentSync()) currentSyncs.delete(chatId);
    },
  };
}
