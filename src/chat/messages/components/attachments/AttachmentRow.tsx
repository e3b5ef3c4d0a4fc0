/*
 * Draws one row for an attachment or for something else that a reply has created: an icon, the
 * name, the type with the size, and an icon at the end that hints at what a press does. Colours
 * depend on whose message it is and on the theme. The row keeps no state; the parent decides when
 * it is busy, and then it can't be pressed and a spinner takes the place of the end icon.
 */
import Download from 'lucide-react-native/icons/download';
import ExternalLink from 'lucide-react-native/icons/external-link';
import FileText from 'lucide-react-native/icons/file-text';
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import {
  attachmentIsPdf,
  attachmentTypeLabel,
  attachmentUsesFileHandoff,
} from '@/chat/messages/data/attachmentKinds';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import type { IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { IconTile } from '@/ui/IconTile';

type AttachmentRowProps = {
  attachment: MessageAttachment;
  /** Set if this isn't a file but something else that a reply has created, such as a web page. */
  kind?: { icon: IconComponent; label: string };
  isUser: boolean;
  /**
   * Disables the row without fading it, since `disabledOpacity` is 1; the spinner alone shows that
   * something is going on.
   */
  isBusy: boolean;
  onPress: () => void;
};

/**
 * The user's rows have the bubble colour behind them, so their text and icons are white in both
 * colour modes instead of following the theme.
 */
const WHITE = '#ffffff';

export function AttachmentRow({ attachment, kind, isUser, isBusy, onPress }: AttachmentRowProps) {
  const { name, size } = attachment;
  const { colors, colorMode } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);

  const type = kind?.label ?? attachmentTypeLabel(attachment, copy.text('attachment.file'));
  // A missing size and a size of 0 both leave the type alone, without the dot.
  const details = size ? `${type} · ${copy.formatFileSize(size)}` : type;
  // For screen readers. An empty name counts as missing, and the word used instead then depends on
  // whether the attachment is a PDF.
  const label = name || copy.text(attachmentIsPdf(attachment) ? 'attachment.document' : 'attachment.file');
  const color = isUser ? WHITE : colors.foreground;
  const softColor = isUser ? WHITE : colors.mutedForeground;
  // In dark mode, white text isn't readable on the full colour.
  const surface = isUser ? withAlpha(colors.userBubble, colorMode === 'dark' ? 0.8 : 1) : colors.muted;
  // With a `kind`, the row is not a file, so it shows the external link whatever the attachment
  // looks like. Otherwise the download icon marks files that are handed over as files.
  const EndIcon = !kind && attachmentUsesFileHandoff(attachment) ? Download : ExternalLink;

  return (
    <Pressable
      accessibilityLabel={label}
      busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      disabledOpacity={1}
      style={[styles.row, { backgroundColor: surface }]}
    >
      <IconTile icon={kind?.icon ?? FileText} color={color} iconSize={18} />
      <View style={styles.texts}>
        <Text numberOfLines={1} size={14} weight="medium" color={color}>
          {name || copy.text('attachment.document')}
        </Text>
        <Text numberOfLines={1} size={12} color={softColor}>
          {details}
        </Text>
      </View>
      {isBusy ? <ActivityIndicator color={softColor} /> : <EndIcon size={16} color={softColor} />}
    </Pressable>
  );
}

/**
 * `texts` takes the width that the two icons leave, which keeps the end icon at the edge and makes
 * long names end in an ellipsis.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    width: 280,
    maxWidth: '100%',
    paddingVertical: 8,
    paddingLeft: 8,
    paddingRight: 14,
    borderRadius: 14,
  },
  texts: { flex: 1, gap: 1 },
});
