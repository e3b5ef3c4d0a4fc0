/*
 * Shows a plan's attachments as a strip that scrolls sideways, with thumbnails for images and
 * small file panels for the rest. Pressing one opens its link for the chat, and a failure ends in
 * an alert. Images load through the chat's private image access, and their addresses also go to
 * the row for blocked media below the strip.
 */
import File from 'lucide-react-native/icons/file';
import FileSpreadsheet from 'lucide-react-native/icons/file-spreadsheet';
import FileText from 'lucide-react-native/icons/file-text';
import Paperclip from 'lucide-react-native/icons/paperclip';
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { BlockedMediaRow } from '@/chat/messages/components/images/MediaGate';
import { openAttachmentLink } from '@/chat/messages/data/attachmentFiles';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { PrivateImage } from '@/media/components/PrivateImage';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { showAlert } from '@/services/alerts';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';
import { usePlanText, useTint } from '../planLook';
import { layout, Panel, PlanEyebrow } from '../planParts';

type PlanAttachmentsBarProps = { attachments: MessageAttachment[]; chatId: string | null };

export function PlanAttachmentsBar({ attachments, chatId }: PlanAttachmentsBarProps) {
  const { text, formatNumber, formatFileSize } = useCopy(getChatSecondaryCopy);
  const planText = usePlanText();
  const tint = useTint();
  // Created once for the whole strip and shared by the thumbnails, so they load with the same chat
  // id.
  const images = usePrivateImages(chatId);
  // Handles the rejected promise of a press. Without it, a link that can't be opened would give
  // the user no sign.
  const showOpenFailed = () => showAlert(text('action.error'), text('attachment.openFailed'));

  // A size that is missing or 0 is left out instead of being shown as an empty file. For the
  // blocked media row, flatMap filters and maps in one pass: an image yields its address, and
  // another attachment yields an empty array, which vanishes.
  return (
    <View style={[styles.bar, { borderColor: tint('border', 0.6) }]}>
      <Row gap={6}>
        <Icon source={Paperclip} size={12} color="mutedForeground" />
        <PlanEyebrow>{`${formatNumber(attachments.length)} · ${planText('Attachments')}`}</PlanEyebrow>
      </Row>
      <SideScroll contentContainerStyle={styles.strip}>
        {attachments.map(({ type, url, name, mimeType, size }) => (
          <Pressable
            key={`${url}-${name}`}
            haptic="selection"
            accessibilityLabel={`${text('action.open')}: ${name}`}
            onPress={() => openAttachmentLink(url, chatId).catch(showOpenFailed)}
          >
            {type === 'image' ? (
              <PrivateImage images={images} url={url} fit="cover" fadeMs={120} style={styles.thumbnail} />
            ) : (
              <Panel style={styles.file}>
                <Icon source={getAttachmentIcon(mimeType)} size={18} color="mutedForeground" />
                <View style={layout.shrink}>
                  <SecondaryText color="foreground" numberOfLines={1}>
                    {name}
                  </SecondaryText>
                  {size && size > 0 ? <SecondaryText size={11}>{formatFileSize(size)}</SecondaryText> : null}
                </View>
              </Panel>
            )}
          </Pressable>
        ))}
      </SideScroll>
      <BlockedMediaRow urls={attachments.flatMap(({ type, url }) => (type === 'image' ? url : []))} />
    </View>
  );
}

/**
 * Matches parts of the MIME type regardless of case, so whole families of formats are covered
 * without listing them. A type that fits neither pattern, such as `application/zip`, gets the
 * plain file icon.
 */
function getAttachmentIcon(mimeType: string) {
  // Spreadsheets have to be tested first, because their types can fit the second pattern too:
  // `text/csv` contains "text", and the type of .xlsx files contains "officedocument".
  if (/sheet|csv|excel/i.test(mimeType)) return FileSpreadsheet;
  return /pdf|word|document|text/i.test(mimeType) ? FileText : File;
}

/**
 * `minHeight` gives file panels at least the height of a thumbnail, so that the strip looks even,
 * and `maxWidth` makes long names end in an ellipsis instead of stretching the panel.
 */
const styles = StyleSheet.create({
  bar: { gap: 8, paddingBottom: 12, borderBottomWidth: StyleSheet.hairlineWidth },
  strip: { gap: 8 },
  thumbnail: { width: 60, height: 60, borderRadius: 10, overflow: 'hidden' },
  file: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 60, maxWidth: 220 },
});
