import ImageOff from 'lucide-react-native/icons/image-off';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import VideoOff from 'lucide-react-native/icons/video-off';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { mediaTexts } from '@/media/mediaTexts.copy';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { MEDIA_CORNER_RADIUS } from '../data/mediaFrame';
import { useMediaFrame } from './useMediaFrame';

type MediaFailureCardProps = {
  kind: 'image' | 'video';
  /** Of the frame whose place it takes: width by height. */
  aspect: number;
  onRetry?: () => void;
  /** Only the icon and the button. */
  compact?: boolean;
  title?: string;
  message?: string;
  style?: StyleProp<ViewStyle>;
};

const KINDS = {
  image: { icon: ImageOff, title: 'Image didn’t load', retry: 'Retry loading image' },
  video: { icon: VideoOff, title: 'Video didn’t load', retry: 'Retry loading video' },
} as const;

export function MediaFailureCard(props: MediaFailureCardProps) {
  const { kind, aspect, onRetry, compact = false, style } = props;
  const { colors, fontFamily, fontScale } = useTheme();
  const text = useIosUiCopy(mediaTexts);
  const { maxWidth, aspectRatio } = useMediaFrame(aspect);
  const { icon: Icon, retry, ...texts } = KINDS[kind];
  const {
    title = text(texts.title),
    message = text(
      'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.',
    ),
  } = props;

  return (
    <View
      // With a button inside, the card must not swallow it.
      accessible={!onRetry}
      aria-label={onRetry ? undefined : title}
      style={[styles.card, { maxWidth, backgroundColor: colors.muted, borderColor: colors.border }, style]}
    >
      {/* Gives the card its shape, and lets longer texts make it taller. */}
      <View style={{ width: '100%', aspectRatio }} />
      <View style={styles.content}>
        <View style={[styles.badge, { backgroundColor: withAlpha(colors.background, 0.6) }]}>
          <Icon size={compact ? 16 : 21} color={colors.destructive} />
        </View>
        {compact ? null : (
          <View style={styles.texts}>
            <DynamicText
              style={[
                styles.centred,
                { color: colors.foreground, fontFamily: fontFamily.semiBold, fontSize: 15 * fontScale },
              ]}
            >
              {title}
            </DynamicText>
            <DynamicText
              style={[
                styles.centred,
                {
                  color: colors.mutedForeground,
                  fontFamily: fontFamily.regular,
                  fontSize: 12 * fontScale,
                  lineHeight: 18 * fontScale,
                },
              ]}
            >
              {message}
            </DynamicText>
          </View>
        )}
        {onRetry ? (
          <Pressable
            role="button"
            aria-label={text(retry)}
            hitSlop={8}
            onPress={onRetry}
            style={({ pressed }) => [
              styles.button,
              compact && styles.compactButton,
              { backgroundColor: withAlpha(colors.primary, 0.14), borderColor: colors.primary },
              pressed && styles.pressed,
            ]}
          >
            <RotateCw size={13} color={colors.primary} />
            <DynamicText
              style={{ color: colors.primary, fontFamily: fontFamily.semiBold, fontSize: 13 * fontScale }}
            >
              {text('Retry')}
            </DynamicText>
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}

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
  centred: { textAlign: 'center' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 999,
    borderWidth: StyleSheet.hairlineWidth,
  },
  compactButton: { paddingHorizontal: 10, paddingVertical: 6 },
  pressed: { opacity: 0.7 },
});
