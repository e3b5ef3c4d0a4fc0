/*
 * Fills the place of a failed image or video with a card of about the same shape, so the layout
 * around it moves little. The `kind` selects the icon and the default texts, and the caller can
 * replace the title and the message. The card doesn't load anything again: its button only calls
 * `onRetry`. Whether that callback is given also decides how screen readers see the card.
 */
import ImageOff from 'lucide-react-native/icons/image-off';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import VideoOff from 'lucide-react-native/icons/video-off';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { mediaTexts } from '@/media/mediaTexts.copy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { MEDIA_CORNER_RADIUS } from '../data/mediaFrame';
import { useMediaFrame } from './useMediaFrame';

/**
 * The defaults go through `text` for translation, but `title` and `message` are shown exactly as
 * given, so callers must pass them in the user's language.
 */
type MediaFailureCardProps = {
  kind: 'image' | 'video';
  /** Width divided by height. */
  aspect: number;
  /**
   * Without it there is no button, and the card is one accessible element that is read out as the
   * title.
   */
  onRetry?: () => void;
  /**
   * Leaves out both texts, makes the icon 16 instead of 21 and tightens the button's padding. The
   * title is still read out if there is no button.
   */
  compact?: boolean;
  title?: string;
  message?: string;
  style?: StyleProp<ViewStyle>;
};

/**
 * English source strings, translated during rendering. `as const` keeps their exact types instead
 * of widening them to `string`.
 */
const KINDS = {
  image: { icon: ImageOff, title: 'Image didn’t load', retry: 'Retry loading image' },
  video: { icon: VideoOff, title: 'Video didn’t load', retry: 'Retry loading video' },
} as const;

/** Shown in place of an image or video that couldn't be loaded. */
export function MediaFailureCard(props: MediaFailureCardProps) {
  const { kind, aspect, onRetry, compact = false, style } = props;
  const { colors } = useTheme();
  const text = useIosUiCopy(mediaTexts);
  const { maxWidth, aspectRatio } = useMediaFrame(aspect);
  // With the icon and the retry text taken out, `texts` holds only the title. `retry` is the
  // longer label for screen readers, which says what is loaded again, while the button itself
  // shows just 'Retry'.
  const { icon: Icon, retry, ...texts } = KINDS[kind];
  const title = props.title ?? text(texts.title);
  const message =
    props.message ??
    text('The signed link may have expired. Retrying re-signs it — the file itself is still on the server.');

  return (
    <View
      // In a single accessible element, screen readers couldn't reach the button.
      accessible={!onRetry}
      aria-label={onRetry ? undefined : title}
      style={[styles.card, { maxWidth, backgroundColor: colors.muted, borderColor: colors.border }, style]}
    >
      {/* Gives the card its aspect ratio. The content on top can make the card taller. */}
      <View style={{ width: '100%', aspectRatio }} />
      <View style={styles.content}>
        <View style={[styles.badge, { backgroundColor: withAlpha(colors.background, 0.6) }]}>
          <Icon size={compact ? 16 : 21} color={colors.destructive} />
        </View>
        {compact ? null : (
          <View style={styles.texts}>
            <Text weight="semiBold" align="center">
              {title}
            </Text>
            <Text size={12} lineHeight={18} color="mutedForeground" align="center">
              {message}
            </Text>
          </View>
        )}
        {onRetry ? (
          <Button
            size="small"
            pill
            icon={RotateCw}
            iconSize={13}
            label={text('Retry')}
            accessibilityLabel={text(retry)}
            color="primary"
            fill={withAlpha(colors.primary, 0.14)}
            hitSlop={8}
            onPress={onRetry}
            style={[styles.button, compact && styles.compactButton, { borderColor: colors.primary }]}
          />
        ) : null}
      </View>
    </View>
  );
}

/**
 * The content is laid over the spacer by its margin of -100%, not by absolute positioning. Both
 * therefore still count for the row's height, and the taller one wins. At a width of 320 and a
 * ratio of 16 / 9 the spacer is 180 high: content of 150 leaves the card at 180, and content of
 * 210 makes it 210. Absolute content would be cut off by `overflow: 'hidden'` instead.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    borderRadius: MEDIA_CORNER_RADIUS,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  content: {
    width: '100%',
    marginLeft: '-100%',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 28,
    paddingVertical: 12,
  },
  badge: { width: 46, height: 46, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  texts: { gap: 4 },
  button: {
    minHeight: 0,
    gap: 7,
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderWidth: StyleSheet.hairlineWidth,
  },
  compactButton: { paddingHorizontal: 10, paddingVertical: 6 },
});
