import { signedInUserId } from '@/services/session/userChange';
import { reportUnsentWork } from '@/services/unsentWork';
import { listCanvasDrafts, loadCanvasDraftState } from './canvasDrafts';
import { createEmptyCanvasWorkspace } from './canvasWorkspace';
import { isBeingSynced } from './deviceDraft';
import { type DraftSync, startDraftSync } from './draftSync';
import { createHiddenCanvas } from './syncedCanvas';

/** Returns the ids of deleted chats. */
export async function sendDraftsOfClosedChats() {
  const deletedChatIds: string[] = [];
  for (const chatId of await listCanvasDrafts()) {
    // The sync of an open chat has already read the drafts of closed browser tabs, and wouldn't see another one.
    if (isBeingSynced(chatId)) continue;
    // Another user's draft is loaded as null. Meanwhile, the user may have opened the chat.
    if (!(await loadCanvasDraftState(chatId)) || isBeingSynced(chatId)) continue;
    let sync: DraftSync | undefined;
    // Waits until the sync has loaded the draft, which `leave` then sends.
    await new Promise<void>((resolve) => {
      sync = startDraftSync(chatId, createHiddenCanvas(createEmptyCanvasWorkspace(), resolve));
    });
    await sync?.leave();
    if (!sync?.isChatGone()) continue;
    deletedChatIds.push(chatId);
    // The user has to decide what becomes of the deleted chat's texts.
    reportUnsentWork(`canvas ${chatId}`, [{ kind: 'canvas', owner: signedInUserId(), state: 'waiting' }]);
  }
  return deletedChatIds;
}
