/*
 * Shows a message's attachments, with the images as tiles and everything else as rows, and adds
 * the PDFs of a delivered project. A press on a tile opens the viewer; a press on a row either
 * shares the file with another app or opens its link. Rows and viewer go through the same `share`,
 * whose busy state lives here, so one attachment is shared at a time. Failures of sharing and
 * opening end in the same alert.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { findProjectPdfs, openAttachmentLink, shareAttachment } from '@/chat/messages/data/attachmentFiles';
import {
  attachmentIsSpreadsheet,
  attachmentUsesFileHandoff,
  messageHasProjectArchive,
} from '@/chat/messages/data/attachmentKinds';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { showAlert } from '@/services/alerts';
import { queryKeys } from '@/services/queryKeys';
import { BlockedMediaRow } from '../images/MediaGate';
import { AttachedImages } from './AttachedImages';
import { AttachmentRow } from './AttachmentRow';
import { AttachmentViewer } from './AttachmentViewer';

type MessageAttachmentsProps = {
  attachments: MessageAttachment[];
  isUser: boolean;
  chatId?: string | null;
};

/**
 * One array for all renders, so that the default isn't a new one each time.
 */
const NONE: MessageAttachment[] = [];

/** If an attachment is a project's archive, the project's PDFs are shown too. */
export function MessageAttachments({ attachments, isUser, chatId }: MessageAttachmentsProps) {
  const sources = usePrivateImages(chatId);
  const [viewed, setViewed] = useState<MessageAttachment | null>(null);
  // The URL of the attachment that is being shared, or null. The rows compare it with their own
  // URL to find out which of them shows the spinner.
  const [busyUrl, setBusyUrl] = useState<string | null>(null);
  const copy = useCopy(getChatSecondaryCopy);

  // Part of the query's key, so a message with other attachments gets a result of its own, and
  // also the list against which the PDFs are checked for duplicates.
  const urls = attachments.map(({ url }) => url);
  const { data: projectPdfs = NONE } = useQuery({
    queryKey: queryKeys.library.delivered(chatId, urls),
    // The query is disabled without a chat, so the empty string only satisfies the type. As soon
    // as one PDF is found, the result stays fresh until it is invalidated.
    queryFn: ({ signal }) => findProjectPdfs(chatId ?? '', attachments, signal),
    enabled: Boolean(chatId) && !isUser && messageHasProjectArchive(attachments),
    // An empty result may come from a failure, so it isn't kept.
    staleTime: ({ state }) => (state.data?.length ? Number.POSITIVE_INFINITY : 0),
  });
  // Has to come after the hooks, since the number of attachments may change between renders.
  if (attachments.length === 0) return null;

  // An image that isn't uploaded yet has no URL to show, so it appears by its name, like a file.
  const isShownAsImage = ({ type, url }: MessageAttachment) => type === 'image' && url !== '';
  const images = attachments.filter(isShownAsImage);
  // The message's own files come first, then the PDFs that it doesn't already contain. With a.zip
  // and a.pdf attached and a.pdf and b.pdf found, and the same URL for both a.pdf, the rows are
  // a.zip, a.pdf, b.pdf.
  const files = [
    ...attachments.filter((attachment) => !isShownAsImage(attachment)),
    ...projectPdfs.filter(({ url }) => !urls.includes(url)),
  ];

  const showOpenFailed = () => showAlert(copy.text('action.error'), copy.text('attachment.openFailed'));
  // Ignores presses while another attachment is being shared. The error is caught before the last
  // line, so `busyUrl` is reset after a failure too; without that, nothing could be shared any
  // more.
  const share = async (attachment: MessageAttachment) => {
    if (busyUrl !== null) return;
    setBusyUrl(attachment.url);
    const freshSource = sources.renewedSourceOf(attachment.url);
    await shareAttachment(attachment, { chatId, freshSource, copy }).catch(showOpenFailed);
    setBusyUrl(null);
  };
  const opensInOtherApp = (attachment: MessageAttachment) =>
    attachmentUsesFileHandoff(attachment) || attachmentIsSpreadsheet(attachment);
  // Needs a URL to share. The other cases go to the link, where a rejection leads to the alert.
  const open = (attachment: MessageAttachment) =>
    attachment.url && opensInOtherApp(attachment)
      ? share(attachment)
      : openAttachmentLink(attachment.url, chatId).catch(showOpenFailed);

  return (
    <View style={[styles.attachments, isUser && styles.atEnd]}>
      {images.length > 0 ? (
        <AttachedImages isUser={isUser} images={images} sources={sources} onOpen={setViewed} />
      ) : null}
      <BlockedMediaRow urls={images.map(({ url }) => url)} />
      {files.map((file, index) => (
        <AttachmentRow
          // biome-ignore lint/suspicious/noArrayIndexKey: files without an address have nothing else of their own
          key={`${file.url}:${index}`}
          attachment={file}
          isUser={isUser}
          isBusy={busyUrl !== null && busyUrl === file.url}
          onPress={() => open(file)}
        />
      ))}
      {viewed ? (
        <AttachmentViewer
          image={viewed}
          sources={sources}
          isSharing={busyUrl !== null}
          onShare={() => share(viewed)}
          onClose={() => setViewed(null)}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  attachments: { maxWidth: '100%', gap: 8 },
  atEnd: { alignItems: 'flex-end' },
});
