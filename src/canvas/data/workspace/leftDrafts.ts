/*
 * Works through the drafts stored on the device, one chat at a time: a sync with a hidden canvas
 * loads the draft, and leaving it sends the changes.
 */
import { signedInUserId } from '@/services/session/userChange';
import { reportUnsentWork } from '@/services/unsentWork';
import { listCanvasDrafts, loadCanvasDraftState } from './canvasDrafts';
import { createEmptyCanvasWorkspace } from './canvasWorkspace';
import { isBeingSynced } from './deviceDraft';
import { type DraftSync, startDraftSync } from './draftSync';
import { createHiddenCanvas } from './syncedCanvas';

/** Sends the drafts of chats that aren't open any more. Returns the ids of deleted chats. */
export async function sendLeftDrafts() {
  const deletedChatIds: string[] = [];
  for (const chatId of await listCanvasDrafts()) {
    // A second sync would take over the device's draft from the one still running.
    if (isBeingSynced(chatId) || !(await loadCanvasDraftState(chatId))) continue;
    let sync: DraftSync | undefined;
    // `leave` sends nothing while the sync is loading, so this has to wait.
    await new Promise<void>((resolve) => {
      sync = startDraftSync(chatId, createHiddenCanvas(createEmptyCanvasWorkspace(), resolve));
    });
    await sync?.leave();
    // A failed save sets this, so it is read after `leave`.
    if (!sync?.isChatGone()) continue;
    deletedChatIds.push(chatId);
    reportUnsentWork(`canvas ${chatId}`, [{ kind: 'canvas', owner: signedInUserId(), state: 'waiting' }]);
  }
  return deletedChatIds;
}
