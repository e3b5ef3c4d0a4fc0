import ExternalLink from 'lucide-react-native/icons/external-link';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import { findAnnouncedPage } from '@/canvas/data/replies/announcedPage';
import { isPage } from '@/canvas/data/replies/mayOpen';
import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { openReplyInCanvas } from '@/canvas/stores/openInCanvas';
import { FileRow } from '@/chat/messages/components/attachments/FileRow';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { artifactIcon } from './artifactIcon';

/** The page that a reply has made, or announces. Its row opens it: it may not have opened by itself. */
export function usePageOfReply(canvas: CanvasController, { content, messageId }: ReplyToOpen) {
  const tab = useStore(canvas.state, ({ workspace }) => findCanvasTabForMessage(messageId, workspace));
  return tab && isPage(tab.type) ? tab : findAnnouncedPage(content);
}

export function PageOfReply({ canvas, ...reply }: ReplyToOpen & { canvas: CanvasController }) {
  const page = usePageOfReply(canvas, reply);
  const [isBusy, open] = useSingleFlight(() => openReplyInCanvas(canvas, reply));
  const { typeLabels } = useCopy(getCanvasToolbarCopy);
  return (
    page && (
      <FileRow
        icon={artifactIcon(page.type)}
        name={page.title}
        details={typeLabels[page.type]}
        endIcon={ExternalLink}
        isBusy={isBusy}
        onPress={() => open()}
      />
    )
  );
}
