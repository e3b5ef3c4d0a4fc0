import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { PageUse } from '@/canvas/data/workspace/canvasReducer';
import { currentCopy } from '@/i18n/copy';
import { askToDiscard } from '@/ui/dialog/askToDiscard';

/** Asks the user first if text that they have written in a page would be lost. */
export function askBeforeLeaving(pageUse: PageUse, leave: () => void) {
  if (pageUse === 'written')
    askToDiscard(leave, { message: currentCopy(getCanvasSurfaceCopy).writtenIsGone });
  else leave();
}
