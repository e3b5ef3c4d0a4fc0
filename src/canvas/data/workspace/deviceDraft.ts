import { reportUnsentWork } from '@/services/unsentWork';
import { removeCanvasDraft, saveCanvasDraft } from './canvasDrafts';
import type { LocalDraft } from './compareWorkspaces';

/**
 * Which sync keeps the device's draft of each chat. When a chat is opened again, its previous sync must not change the
 * new one's draft.
 */
const owners = new Map<string, symbol>();

export const isBeingSynced = (chatId: string) => owners.has(chatId);

type Unsent = LocalDraft & { hasConflict: boolean };

/**
 * Stores on the device what the service doesn't have yet, and nothing else, because phones have little space.
 * `findUnsent` returns null once the service has everything.
 */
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
    /** Whether the chat was opened again, and its new sync has found the whole draft on the device. */
    isTakenOver: () => !isOurs() && !isFull,
    update,
    /** Reports the unsent changes at once. The next `update` stores them. */
    noteChange: () => reportUnsent(findUnsent()),
    end() {
      if (isOurs()) owners.delete(chatId);
    },
  };
}
