import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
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

/** Asks, restores, and tells the user what went wrong. True when the canvas shows the version afterwards. */
export async function restoreVersion(canvas: CanvasController, request: RestoreRequest): Promise<boolean> {
  const copy = currentCopy(getCanvasHistoryCopy);
  const isSameChat = () => canvas.state.snapshot().chatId === request.chatId;
  if (!(await confirm(copy.restoreVersionTitle, copy.restoreBackupDescription, copy.restore))) return false;
  haptics.mediumImpact();

  // The backup is made by the service, of what the service holds.
  const isBackedUp = isSameChat() && (await canvas.saveNow());
  if (!isSameChat()) return false;
  if (!isBackedUp && !(await confirm(copy.unsavedTitle, copy.unsavedDescription, copy.restoreAnyway)))
    return false;

  try {
    const { kind, ...draft } = await restoreCanvasSnapshot(request);
    if (!isSameChat()) return false;
    // The service may not have heard yet that the panel is open, which is no reason to close it.
    const { isOpen, isMaximized } = canvas.state.snapshot().workspace;
    canvas.applyServerDraft(draft, { ...draft.workspace, isOpen, isMaximized });
    if (kind === 'conflict') showAlert(copy.draftOutOfDateTitle, copy.draftOutOfDateDescription);
    else haptics.success();
    return kind === 'restored';
  } catch (error) {
    console.error('[canvas] snapshot restore failed', error);
    const { restoreFailed, unexpectedError } = currentCopy(getCanvasSurfaceCopy);
    showAlert(restoreFailed, unexpectedError);
    return false;
  }
}
