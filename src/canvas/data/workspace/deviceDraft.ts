import { reportUnsentWork } from '@/services/unsentWork';
import { removeCanvasDraft, saveCanvasDraft } from './canvasDrafts';
import type { LocalDraft } from './compareWorkspaces';

/**
 * The sync that owns each chat's draft on the device. When a chat is opened again, its previous sync must no longer
 * change that.
 */
const owners = new Map<string, symbol>();

export const isBeingSynced = (chatId: string) => owners.has(chatId);

type Unsent = LocalDraft & { hasConflict: boolean };

/** Keeps what the service doesn't have yet on the device, and nothing else, because phones have little space. */
export function keepDeviceDraft(chatId: string, userId: string | null, findUnsent: () => Unsent | null) {
  const owner = Symbol(chatId);
  owners.set(chatId, owner);
  const isOurs = () => owners.get(chatId) === owner;
  let isFull = false;

  function reportUnsent(unsent: Unsent | null) {
    const state = unsent?.hasConflict ? 'waiting' : 'sending';
    reportUnsentWork(`canvas ${chatId}`, unsent ? [{ kind: 'canvas', owner: userId, state }] : []);
  }

  async function update() {
    if (!isOurs()) return;
    const unsent = findUnsent();
    reportUnsent(unsent);
    if (!unsent) return removeCanvasDraft(chatId);
    const { hasConflict: _, ...draft } = unsent;
    isFull = !(await saveCanvasDraft(chatId, draft, userId));
  }

  return {
    /** Whether a newer sync of the chat has taken over, and has the whole draft. */
    isTakenOver: () => !isOurs() && !isFull,
    update,
    /** Reports the unsent changes at once. The next `update` stores them. */
    noteChange: () => reportUnsent(findUnsent()),
    end() {
      if (isOurs()) owners.delete(chatId);
    },
  };
}
