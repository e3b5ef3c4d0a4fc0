/*
 * Draws a card in the shape of the coming video, edged like a strip of film, with a badge, a
 * status label, changing texts and a progress bar. The progress passes through `shownProgress`
 * before it reaches the bar and the screen reader's properties, so an unknown value is null in
 * both. Later children lie over earlier ones, so the two tints come first. The texts run on a
 * timer of their own and say nothing about the real progress.
 */
import Video from 'lucide-react-native/icons/video';
import { StyleSheet, View } from 'react-native';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useMediaFrame } from '@/media/components/useMediaFrame';
import { MEDIA_CORNER_RADIUS } from '@/media/data/mediaFrame';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { AspectChip } from './AspectChip';
import { PlaceholderAtmosphere } from './PlaceholderAtmosphere';
import { PlaceholderBadge } from './PlaceholderBadge';
import { ProgressTrack } from './ProgressTrack';
import { progressBarProps, shownProgress } from './progressAccessibility';
import { StatusLine } from './StatusLine';

type VideoGenerationPlaceholderProps = { aspect: number; aspectLabel: string; progress?: number | null };

/**
 * One array for all renders, since a new one would restart the timer in `useCyclingLine`. At 2800
 * ms per text, the eight take 22.4 s before the first returns.
 */
const LINES = [
  'Storyboarding the motion',
  'Composing the opening frame',
  'Directing light through the scene',
  'Animating the camera move',
  'Building motion between moments',
  'Balancing rhythm and atmosphere',
  'Rendering the cinematic details',
  'Polishing the final frames',
];
const HOLES = Array.from({ length: 10 }, (_, index) => index);

export function VideoGenerationPlaceholder(props: VideoGenerationPlaceholderProps) {
  const { aspect, aspectLabel } = props;
  const progress = shownProgress(props.progress);
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  const frame = useMediaFrame(aspect);
  // Screen readers get this text whole. The visible label loses a closing "..." or "…", as the
  // changing line below it already ends in one.
  const status = useCopy(getChatScreenCopy).text('media.generatingVideo');

  return (
    <View
      {...progressBarProps(status, progress)}
      style={[
        styles.card,
        frame,
        {
          backgroundColor: colors.background,
          borderColor: withAlpha(colors.border, 0.7),
        },
      ]}
    >
      <PlaceholderAtmosphere tint={withAlpha(colors.destructive, 0.08)} reduceMotion={reduceMotion} />
      <View style={[StyleSheet.absoluteFill, { backgroundColor: withAlpha(colors.primary, 0.05) }]} />
      <FilmEdge color={colors.mutedForeground} style={styles.topEdge} />
      <FilmEdge color={colors.mutedForeground} style={styles.bottomEdge} />
      <AspectChip label={aspectLabel} top={18} />
      <PlaceholderBadge icon={Video} sparkleColor={colors.destructive} reduceMotion={reduceMotion} />
      <SectionLabel align="center" style={styles.status}>
        {status.replace(/\.\.\.$/, '').replace(/…$/, '')}
      </SectionLabel>
      <StatusLine lines={LINES} intervalMs={2800} />
      <ProgressTrack
        progress={progress}
        trackColor={withAlpha(colors.foreground, 0.08)}
        barColor={colors.primary}
        reduceMotion={reduceMotion}
      />
    </View>
  );
}

/**
 * Draws a row of ten holes across the card. The caller's style decides whether it sits at the top
 * or the bottom.
 */
const FilmEdge = ({ color, style }: { color: string; style: object }) => (
  <View style={[styles.edge, style]}>
    {HOLES.map((hole) => (
      <View key={hole} style={[styles.hole, { backgroundColor: color }]} />
    ))}
  </View>
);

/**
 * The holes end 14 points from the card's edge (8 + 6). The chip starts at 18 and the progress bar
 * sits 16 from the bottom, so neither overlaps them.
 */
const styles = StyleSheet.create({
  status: { letterSpacing: 1.4 },
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 24,
    borderRadius: MEDIA_CORNER_RADIUS,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  edge: {
    position: 'absolute',
    left: 6,
    right: 6,
    flexDirection: 'row',
    justifyContent: 'space-between',
    opacity: 0.4,
  },
  topEdge: { top: 8 },
  bottomEdge: { bottom: 8 },
  hole: { width: 12, height: 6, borderRadius: 2 },
});
