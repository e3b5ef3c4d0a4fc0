import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import { findAnnouncedPage } from '@/canvas/data/replies/announcedPage';
import { isPage } from '@/canvas/data/replies/mayOpenAutomatically';
import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { openReplyInCanvas } from '@/canvas/stores/openInCanvas';
import { AttachmentRow } from '@/chat/messages/components/attachments/AttachmentRow';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { artifactIcons } from './artifactIcons';

/**
 * Returns the page that a reply has made or announces, for a row that opens it. A page that was delivered as a file
 * already has a row.
 */
export function usePageOfReply(canvas: CanvasController, { content, messageId, attachments }: ReplyToOpen) {
  const tab = useStore(canvas.state, ({ workspace }) => findCanvasTabForMessage(messageId, workspace));
  const announced = findAnnouncedPage(content);
  return tab && isPage(tab.type) && (announced || !attachments?.length) ? tab : announced;
}

export function PageOfReply({ canvas, ...reply }: ReplyToOpen & { canvas: CanvasController }) {
  const page = usePageOfReply(canvas, reply);
  const [isBusy, open] = useSingleFlight(() => openReplyInCanvas(canvas, reply));
  const { typeLabels } = useCopy(getCanvasToolbarCopy);
  if (!page) return null;
  const attachment = { type: 'file', url: '', name: page.title, mimeType: '' } as const;
  const kind = { icon: artifactIcons[page.type], label: typeLabels[page.type] };
  return (
    <AttachmentRow
      attachment={attachment}
      kind={kind}
      isUser={false}
      isBusy={isBusy}
      onPress={() => open()}
    />
  );
}
