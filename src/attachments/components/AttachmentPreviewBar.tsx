/*
 * Shows the attached files as a row of previews that scrolls sideways. The list belongs to the
 * caller: the bar keeps no copy and only reports the id of a file to remove through `onRemove`.
 * Private images are set up once for the whole bar and passed down, and each preview picks a
 * spinner, a picture or a file icon from the state of its attachment.
 */
import FileText from 'lucide-react-native/icons/file-text';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { isRecipeFile, type PendingAttachment } from '@/attachments/data/pendingAttachment';
import { needsDownload } from '@/attachments/data/webFiles';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { PrivateImage } from '@/media/components/PrivateImage';
import { type PrivateImages, usePrivateImages } from '@/media/components/usePrivateImages';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';

type Props = {
  attachments: PendingAttachment[];
  onRemove: (id: string) => void;
  /** Whether a recipe (a saved prompt) is attached. Its files can't be removed, because the prompt names them. */
  hasRecipe?: boolean;
  /** The chat from whose messages files may come. */
  chatId?: string | null;
};

/** The files that will be sent with the next message, or used in the next voice call. */
export function AttachmentPreviewBar({ attachments, onRemove, hasRecipe = false, chatId }: Props) {
  // Hooks must run in the same order on each render, so this one stays above the early return for
  // an empty list.
  const sentImages = usePrivateImages(chatId);
  if (attachments.length === 0) return null;
  return (
    <SideScroll role="list" style={styles.bar} contentContainerStyle={styles.items}>
      {attachments.map((attachment) => (
        <Preview
          key={attachment.id}
          attachment={attachment}
          sentImages={sentImages}
          onRemove={hasRecipe && isRecipeFile(attachment) ? undefined : () => onRemove(attachment.id)}
        />
      ))}
    </SideScroll>
  );
}

/**
 * Without `onRemove`, the preview has no remove button. The bar uses this to lock the files of an
 * attached recipe.
 */
type PreviewProps = { attachment: PendingAttachment; sentImages: PrivateImages; onRemove?: () => void };

/**
 * The order of the cases in the tile matters. A file that `needsDownload` shows the spinner
 * whatever its type. An uploaded image then goes through `PrivateImage`, which gets the shared
 * `sentImages`, and another image is read straight from its `uri`. What remains gets the file
 * icon. A `size` of 0, which library files without a known size have, shows no size line.
 */
function Preview({ attachment, sentImages, onRemove }: PreviewProps) {
  const { type, uri, name, size, uploaded } = attachment;
  const { colors } = useTheme();
  const { text, formatFileSize } = useCopy(getChatSecondaryCopy);
  // Leaves 44 points beside the preview but keeps it between 180 and 320 wide: a window of 390
  // gives 346, cut to 320; one of 320 gives 276; one of 200 gives 156, raised to 180.
  const maxWidth = Math.max(180, Math.min(useWindowDimensions().width - 44, 320));

  return (
    <Row
      role="listitem"
      gap={10}
      style={[styles.item, { maxWidth, backgroundColor: colors.card, borderColor: colors.border }]}
    >
      <View style={[styles.tile, { backgroundColor: colors.muted }]}>
        {needsDownload(attachment) ? (
          <ActivityIndicator color={colors.primary} />
        ) : type === 'image' && uploaded ? (
          <PrivateImage images={sentImages} url={uri} fit="cover" style={StyleSheet.absoluteFill} />
        ) : type === 'image' ? (
          <RemoteImage source={{ uri }} fit="cover" cachePolicy="memory" style={StyleSheet.absoluteFill} />
        ) : (
          <Icon source={FileText} size={20} color="mutedForeground" />
        )}
      </View>
      <View style={styles.texts}>
        <Text size={13} weight="medium" numberOfLines={1}>
          {name}
        </Text>
        {size ? (
          <Text size={11} color="mutedForeground" numberOfLines={1}>
            {formatFileSize(size)}
          </Text>
        ) : null}
      </View>
      {onRemove ? (
        <IconButton
          icon={X}
          label={text('attachment.remove')}
          accessibilityHint={name}
          size={20}
          iconSize={12}
          fill="destructive"
          color="destructiveForeground"
          onPress={onRemove}
          style={styles.remove}
        />
      ) : null}
    </Row>
  );
}

/**
 * `overflow` clips the picture, which fills the tile, to its round corners. `flexShrink` lets a
 * long name be cut to one line instead of pushing the remove button out.
 */
const styles = StyleSheet.create({
  bar: { maxHeight: 80 },
  items: { gap: 8, paddingHorizontal: 12, paddingTop: 8 },
  item: { minWidth: 160, padding: 7, borderRadius: 14, borderWidth: StyleSheet.hairlineWidth },
  tile: {
    width: 40,
    height: 40,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  texts: { flexGrow: 1, flexShrink: 1, gap: 1 },
  remove: { alignSelf: 'flex-start' },
});
