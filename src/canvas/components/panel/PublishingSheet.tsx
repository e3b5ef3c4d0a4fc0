import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

type Props = { artifact: CanvasTab; chatId: string | null; isOpen: boolean; onClose: () => void };

/** The place of the sheet that publishes an artifact. Until there is one, it says so. */
export function PublishingSheet({ isOpen, onClose }: Props) {
  const text = useIosUiCopy(canvasTexts);
  const { share } = useCopy(getCanvasMobileActionsCopy);
  return (
    <BottomSheet
      visible={isOpen}
      onClose={onClose}
      title={share}
      description={text('This isn’t available yet.')}
    />
  );
}
