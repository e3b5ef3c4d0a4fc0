import {
  loadCanvasDraftState,
  removeCanvasDraft,
  saveCanvasDraft,
} from '@/canvas/data/workspace/canvasDrafts';
import { fingerprint } from '@/canvas/data/workspace/canvasTabs';
import { allTabs } from '@/canvas/data/workspace/compareWorkspaces';
import { signedInUserId } from '@/services/session/userChange';
import { reportUnsentWork } from '@/services/unsentWork';
import type { CanvasController } from './canvasController';

/** After a chat was deleted, finds, deletes or moves the texts that only this device has. */
export function textsOfDeletedChats(canvas: CanvasController) {
  async function dropTexts(chatId: string) {
    canvas.abandon(chatId);
    await removeCanvasDraft(chatId);
    reportUnsentWork(`canvas ${chatId}`, []);
  }

  return {
    async findUnsavedTitles(chatId: string) {
      // Stores the latest changes on the device. The service refuses them.
      if (chatId === canvas.state.snapshot().chatId) await canvas.saveNow();
      const draft = await loadCanvasDraftState(chatId);
      if (!draft) return [];
      const unsaved = [...allTabs(draft.workspace), ...draft.replaced].filter(
        // `held` lists the texts that the service has.
        (tab) => !draft.known.held.includes(fingerprint(tab)),
      );
      return [...new Set(unsaved.map(({ title }) => title))];
    },
    dropTexts,
    /** For a user who continues in a new chat. */
    async moveTexts(chatId: string, newChatId: string) {
      const draft = await loadCanvasDraftState(chatId);
      // The service has none of these texts in the new chat.
      const save = async () =>
        !draft || saveCanvasDraft(newChatId, { ...draft, known: { held: [], sent: [] } }, signedInUserId());
      const isSaved = await save();
      await dropTexts(chatId);
      // The device had no room for two copies.
      if (!isSaved) await save();
    },
  };
}
