/*
 * Draws one of two layouts for an image in the making: a card in the shape of the coming image, or
 * a low row with a thumbnail. Both use the same three elements, a tint, a status text and a
 * progress bar, which are made first and then placed by the chosen layout. The progress is limited
 * once by `shownProgress`, and the result goes both to the visible bar and to the screen reader's
 * properties, so the two agree.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import { StyleSheet, View } from 'react-native';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useMediaFrame } from '@/media/components/useMediaFrame';
import { MEDIA_CORNER_RADIUS } from '@/media/data/mediaFrame';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { AspectChip } from './AspectChip';
import { PlaceholderAtmosphere } from './PlaceholderAtmosphere';
import { ProgressTrack } from './ProgressTrack';
import { progressBarProps, shownProgress } from './progressAccessibility';

type MediaGenerationPlaceholderProps = {
  /** Width divided by height. */
  aspect: number;
  /**
   * Appears only in the card; the row leaves it out.
   */
  aspectLabel: string;
  /**
   * In percent. A missing, null or non-finite value counts as unknown, and the bar then gets a
   * sliding segment instead of a fill.
   */
  progress?: number | null;
  /** Shows a low row instead of a card, if a plan already shows the progress. */
  compact?: boolean;
};

/** Shown in place of an image while it is being generated. */
export function MediaGenerationPlaceholder(props: MediaGenerationPlaceholderProps) {
  const { aspect, aspectLabel, compact = false } = props;
  const progress = shownProgress(props.progress);
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  // The row doesn't use it, but a hook may not be called conditionally.
  const frame = useMediaFrame(aspect);
  const status = useCopy(getChatScreenCopy).text('media.generatingImage');

  const atmosphere = (
    <PlaceholderAtmosphere tint={withAlpha(colors.primary, 0.1)} reduceMotion={reduceMotion} />
  );
  const line = (
    <Text
      numberOfLines={compact ? 1 : undefined}
      size={14}
      weight="medium"
      style={compact ? null : styles.centredText}
    >
      {status}
    </Text>
  );
  const track = (
    <ProgressTrack
      progress={progress}
      trackColor={withAlpha(colors.foreground, 0.08)}
      barColor={colors.primary}
      reduceMotion={reduceMotion}
      inline={compact}
    />
  );
  const card = { backgroundColor: colors.muted, borderColor: colors.border };

  if (compact) {
    // The thumbnail hints at the image's shape at a fixed height of 44: a square is 44 wide, while
    // 16:9 would be 78 and is cut to 72.
    return (
      <View {...progressBarProps(status, progress)} style={[styles.row, card]}>
        <View style={[styles.thumbnail, { width: Math.min(72, 44 * aspect) }]}>
          {atmosphere}
          <ImageIcon size={18} color={colors.mutedForeground} />
        </View>
        <View style={styles.column}>
          {line}
          {track}
        </View>
      </View>
    );
  }
  // The tint comes first so that it lies behind the rest. Like the chip and the track it is
  // positioned absolutely, so only the badge and the text are centred as a group.
  return (
    <View {...progressBarProps(status, progress)} style={[styles.card, card, frame]}>
      {atmosphere}
      <AspectChip label={aspectLabel} top={12} />
      <View style={[styles.badge, { backgroundColor: withAlpha(colors.foreground, 0.07) }]}>
        <ImageIcon size={22} color={colors.mutedForeground} />
      </View>
      {line}
      {track}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 24,
    borderRadius: MEDIA_CORNER_RADIUS,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  badge: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  centredText: { textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    padding: 10,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  thumbnail: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    overflow: 'hidden',
  },
  column: { flex: 1, alignItems: 'flex-start', gap: 8 },
});
