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

/** Asks the user, then restores a version of one document. Returns whether the canvas now shows it. */
export async function restoreVersion(canvas: CanvasController, request: RestoreRequest): Promise<boolean> {
  const { chatId, tabId } = request;
  const copy = currentCopy(getCanvasHistoryCopy);
  const isSameChat = () => canvas.state.snapshot().chatId === chatId;
  if (!(await confirm(copy.restoreVersionTitle, copy.restoreBackupDescription, copy.restore))) return false;
  haptics.mediumImpact();
  if (!isSameChat()) return false;

  const hasConflict = () => canvas.state.snapshot().saveStatus === 'conflict';
  const hadConflict = hasConflict();
  // The service backs up the active document. So this first shows the document, which may be closed, and saves it.
  canvas.restoreClosedTab(tabId);
  const isBackedUp = await canvas.saveNow();
  if (!isSameChat()) return false;
  if (hasConflict()) {
    // The user has to choose a text first. If the conflict is new, the canvas's header asks them by itself.
    if (hadConflict) canvas.reviewConflict();
    return false;
  }
  // The document that the service backs up: the active one. If another device has closed `tabId` meanwhile, that is
  // another document.
  const backedUpTab = isBackedUp ? activeTabOf(canvas.state.snapshot().workspace) : null;
  if (!isBackedUp && !(await confirm(copy.unsavedTitle, copy.unsavedDescription, copy.restoreAnyway)))
    return false;

  try {
    const { kind, ...draft } = await restoreCanvasSnapshot(request);
    if (!isSameChat()) return false;
    if (kind === 'restored') {
      canvas.showRestored(draft, tabId, backedUpTab);
      haptics.success();
      return true;
    }
    await canvas.refresh();
    showAlert(copy.draftOutOfDateTitle, copy.draftOutOfDateDescription);
    return false;
  } catch (error) {
    // The response may have got lost after the service had restored the version. The refresh then finds a new draft.
    if (isSameChat() && mayHaveActed(error) && (await canvas.refresh())) return true;
    console.error('[canvas] snapshot restore failed', error);
    const { restoreFailed, unexpectedError } = currentCopy(getCanvasSurfaceCopy);
    showAlert(restoreFailed, unexpectedError);
    return false;
  }
}
