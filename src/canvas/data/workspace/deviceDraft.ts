import { tellUnsent } from '@/services/unsentWork';
import { removeCanvasDraft, saveCanvasDraft } from './canvasDrafts';
import type { LocalDraft } from './compareWorkspaces';

/** Whose draft of a chat lies on the device: a sync that was left doesn't touch what its successor writes. */
const keepers = new Map<string, symbol>();

export const isKept = (chatId: string) => keepers.has(chatId);

type Unsent = LocalDraft & { isDisputed: boolean };

/**
 * Keeps on the device what the service lacks, and only that: a phone has little room for it. `findUnsent` gives null
 * once the service has everything.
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
    /** The chat is open again, and its new sync has found everything on the device. */
    isTakenOver: () => !isOurs() && !isFull,
    update,
    /** What the next update will keep. */
    noteChange: () => tell(findUnsent()),
    end() {
      if (isOurs()) keepers.delete(chatId);
    },
  };
}
