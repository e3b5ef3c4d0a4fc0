import { reportUnsentWork } from '@/services/unsentWork';
import { removeCanvasDraft, saveCanvasDraft } from './canvasDrafts';
import type { LocalDraft } from './compareWorkspaces';

/** The sync that writes the draft of each chat. It is replaced when the chat is opened again. */
const currentSyncs = new Map<string, symbol>();

export const isBeingSynced = (chatId: string) => currentSyncs.has(chatId);

type Unsent = LocalDraft & { hasConflict: boolean };

/**
 * Keeps a chat's canvas on the device only until the service has it, because phones have little space. `findUnsent`
 * then returns null.
 */
export function keepDeviceDraft(chatId: string, userId: string | null, findUnsent: () => Unsent | null) {
  const sync = Symbol(chatId);
  currentSyncs.set(chatId, sync);
  const isCurrentSync = () => currentSyncs.get(chatId) === sync;
  let lackedRoom = false;

  function reportUnsent(unsent: Unsent | null) {
    // "waiting" for the user to choose between two texts.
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
    /** Whether a newer sync of this chat sends the draft. It only knows it if the device had room for that. */
    isSentByNewerSync: () => !isCurrentSync() && !lackedRoom,
    storeOrDelete,
    /** Reports the unsent changes at once. The next `storeOrDelete` stores them. */
    noteChange: () => reportUnsent(findUnsent()),
    end() {
      if (isCurrentSync()) currentSyncs.delete(chatId);
    },
  };
}
