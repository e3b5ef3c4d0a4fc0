import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import { runsWhenOpened } from '@/canvas/data/artifactType';
import { findAnnouncedPage } from '@/canvas/data/replies/announcedPage';
import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { openReplyInCanvas } from '@/canvas/stores/openInCanvas';
import { AttachmentRow } from '@/chat/messages/components/attachments/AttachmentRow';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { artifactIcons } from './artifactIcons';

/** Returns the page for which a reply gets a row: its tab in the canvas, or the page that its text announces. */
export function usePageOfReply(canvas: CanvasController, { content, messageId, attachments }: ReplyToOpen) {
  const tab = useStore(canvas.state, ({ workspace }) => findCanvasTabForMessage(messageId, workspace));
  const announcedPage = findAnnouncedPage(content);
  // A page that was delivered as a file already has a row.
  const mayBeAttached = !announcedPage && Boolean(attachments?.length);
  return tab && runsWhenOpened(tab.type) && !mayBeAttached ? tab : announcedPage;
}

export function PageOfReply({ canvas, ...reply }: ReplyToOpen & { canvas: CanvasController }) {
  const page = usePageOfReply(canvas, reply);
  const [isBusy, open] = useSingleFlight(() => openReplyInCanvas(canvas, reply));
  const { typeLabels } = useCopy(getCanvasToolbarCopy);
  if (!page) return null;
  // The row looks like that of an attached file, but opens the canvas.
  const likeAttachment = { type: 'file', url: '', name: page.title, mimeType: '' } as const;
  const kind = { icon: artifactIcons[page.type], label: typeLabels[page.type] };
  return (
    <AttachmentRow
      attachment={likeAttachment}
      kind={kind}
      isUser={false}
      isBusy={isBusy}
      onPress={() => open()}
    />
  );
}
