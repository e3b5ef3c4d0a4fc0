import { tellUnsent } from '@/services/unsentWork';
import { removeCanvasDraft, saveCanvasDraft } from './canvasDrafts';
import type { LocalDraft } from './compareWorkspaces';

/**
 * Which sync keeps the device's draft of each chat. When a chat is opened again, its previous sync must not change the
 * new one's draft.
 */
const keepers = new Map<string, symbol>();

export const isKept = (chatId: string) => keepers.has(chatId);

type Unsent = LocalDraft & { isDisputed: boolean };

/**
 * Stores on the device what the service doesn't have yet, and nothing else, because phones have little space.
 * `findUnsent` returns null once the service has everything.
 */
export function keepDeviceDraft(chatId: string, userId: string | null, findUnsent: () => Unsent | null) {
  const keeper = Symbol(chatId);
  keepers.set(chatId, keeper);
  const isOurs = () => keepers.get(chatId) === keeper;
  let isFull = false;

  function tell(unsent: Unsent | null) {
    const state = unsent?.isDisputed ? 'waiting' : 'sending';
    tellUnsent(`canvas ${chatId}`, unsent ? [{ kind: 'canvas', owner: userId, state }] : []);
  }

  async function update() {
    if (!isOurs()) return;
    const unsent = findUnsent();
    tell(unsent);
    if (!unsent) return removeCanvasDraft(chatId);
    const { isDisputed: _, ...draft } = unsent;
    isFull = !(await saveCanvasDraft(chatId, draft, userId));
  }

  return {
    /** Whether the chat was opened again, and its new sync has found the whole draft on the device. */
    isTakenOver: () => !isOurs() && !isFull,
    update,
    /** Reports the unsent changes at once. The next `update` stores them. */
    noteChange: () => tell(findUnsent()),
    end() {
      if (isOurs()) keepers.delete(chatId);
    },
  };
}
