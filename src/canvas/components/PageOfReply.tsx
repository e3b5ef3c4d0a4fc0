import { parseCanvasOpen } from '@/canvas/data/replies/canvasOpenMarker';
import { isPage } from '@/canvas/data/replies/mayOpen';
import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { openReplyInCanvas } from '@/canvas/stores/openInCanvas';
import { AttachmentRow } from '@/chat/messages/components/attachments/AttachmentRow';
import { useStore } from '@/services/createStore';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useCanvas } from './CanvasProvider';

/** The page that a reply has made, by its title: it may not have opened by itself. */
export function PageOfReply(reply: ReplyToOpen) {
  const canvas = useCanvas();
  // A file has a row of its own.
  return canvas && !reply.attachments?.length ? <Page canvas={canvas} reply={reply} /> : null;
}

function Page({ canvas, reply }: { canvas: CanvasController; reply: ReplyToOpen }) {
  const { content, messageId } = reply;
  const tab = useStore(canvas.state, ({ workspace }) => findCanvasTabForMessage(messageId, workspace));
  const [isBusy, open] = useSingleFlight(() => openReplyInCanvas(canvas, reply));
  const page = tab ?? (content.includes('[CANVAS_OPEN') ? parseCanvasOpen(content) : null);
  if (!page || !isPage(page.type)) return null;
  const attachment = { type: 'file', url: '', name: page.title ?? '', mimeType: 'text/html' } as const;
  return <AttachmentRow attachment={attachment} isUser={false} isBusy={isBusy} onPress={() => open()} />;
}
