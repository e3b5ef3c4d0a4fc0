import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { Text } from '@/ui/controls/Text';
import { useCanvas } from './CanvasProvider';

type Props = { messageId: string };

/** Says below a reply or a plan step that its edit has changed nothing, as its text may claim "Done!". */
export function FailedEditNote({ messageId }: Props) {
  const canvas = useCanvas();
  return canvas && <Note canvas={canvas} messageId={messageId} />;
}

function Note({ canvas, messageId }: Props & { canvas: CanvasController }) {
  const text = useIosUiCopy(canvasEditTexts);
  const why = useStore(canvas.state, ({ failedEdits }) => failedEdits[messageId]?.why);
  return why ? (
    <Text role="status" selectable size={13} lineHeight={19} color="destructive">
      {text(why)}
    </Text>
  ) : null;
}
