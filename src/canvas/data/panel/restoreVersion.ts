import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { activeTabOf } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { mayHaveActed } from '@/services/makeOnce';
import { type RestoreRequest, restoreCanvasSnapshot } from './snapshots';

const confirm = (title: string, message: string, yes: string) =>
  new Promise<boolean>((resolve) => {
    const no = () => resolve(false);
    showAlert(
      title,
      message,
      [
        { text: currentCopy(getCanvasMobileActionsCopy).cancel, style: 'cancel', onPress: no },
        { text: yes, style: 'destructive', onPress: () => resolve(true) },
      ],
      { onDismiss: no },
    );
  });

/**
 * Asks, restores one document, and tells the user what went wrong. True when the canvas shows the version
 * afterwards. What it replaces is in the history of the same document.
 */
export async function restoreVersion(canvas: CanvasController, request: RestoreRequest): Promise<boolean> {
  const { chatId, tabId } = request;
  const copy = currentCopy(getCanvasHistoryCopy);
  const isSameChat = () => canvas.state.snapshot().chatId === chatId;
  if (!(await confirm(copy.restoreVersionTitle, copy.restoreBackupDescription, copy.restore))) return false;
  haptics.mediumImpact();
  if (!isSameChat()) return false;

  const isDisputed = () => canvas.state.snapshot().saveStatus === 'conflict';
  const wasDisputed = isDisputed();
  // The backup is made by the service, of what it holds, and goes by the name of the active tab.
  canvas.restoreClosedTab(tabId);
  const isBackedUp = await canvas.saveNow();
  if (!isSameChat()) return false;
  if (isDisputed()) {
    // First it has to be said which text stays. A new question comes by itself.
    if (wasDisputed) canvas.reviewConflict();
    return false;
  }
  // Another one, if a second device has closed the tab meanwhile.
  const backedUp = isBackedUp ? activeTabOf(canvas.state.snapshot().workspace) : null;
  if (!isBackedUp && !(await confirm(copy.unsavedTitle, copy.unsavedDescription, copy.restoreAnyway)))
    return false;

  try {
    const { kind, ...draft } = await restoreCanvasSnapshot(request);
    if (!isSameChat()) return false;
    if (kind === 'restored') {
      canvas.takeRestored(draft, tabId, backedUp);
      haptics.success();
      return true;
    }
    await canvas.refresh();
    showAlert(copy.draftOutOfDateTitle, copy.draftOutOfDateDescription);
    return false;
  } catch (error) {
    // The service may have restored it, and only its answer was lost.
    if (isSameChat() && mayHaveActed(error) && (await canvas.refresh())) return true;
    console.error('[canvas] snapshot restore failed', error);
    const { restoreFailed, unexpectedError } = currentCopy(getCanvasSurfaceCopy);
    showAlert(restoreFailed, unexpectedError);
    return false;
  }
}
