import { tellUnsent } from '@/services/unsentWork';
import { listCanvasDrafts, loadCanvasDraftState, removeCanvasDraft } from './canvasDrafts';
import { createEmptyCanvasWorkspace } from './canvasWorkspace';
import { isKept } from './deviceDraft';
import { type DraftSync, startDraftSync } from './draftSync';
import { unseen } from './syncedCanvas';

/** Sends what was written in chats that aren't open now, and never arrived. */
export async function sendLeftDrafts() {
  for (const chatId of await listCanvasDrafts()) {
    if (isKept(chatId) || !(await loadCanvasDraftState(chatId))) continue;
    let sync: DraftSync | undefined;
    await new Promise<void>((resolve) => {
      sync = startDraftSync(chatId, unseen(createEmptyCanvasWorkspace(), resolve));
    });
    await sync?.leave();
    if (!sync?.isChatGone()) continue;
    await removeCanvasDraft(chatId);
    tellUnsent(`canvas ${chatId}`, []);
  }
}
