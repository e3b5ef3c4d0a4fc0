/*
 * Draws a card for a song being composed: a badge, a row of moving bars, a status label and a line
 * of changing texts. It takes no progress, so screen readers get a progress bar without a value.
 * The changing text is state inside `StatusLine`, so a new text doesn't render the bars again.
 */
import Music from 'lucide-react-native/icons/music';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { MEDIA_CORNER_RADIUS } from '@/media/data/mediaFrame';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { PlaceholderAtmosphere } from './PlaceholderAtmosphere';
import { PlaceholderBadge } from './PlaceholderBadge';
import { progressBarProps } from './progressAccessibility';
import { StatusLine } from './StatusLine';
import { WaveBar } from './WaveBar';

/**
 * Kept outside the component because `useCyclingLine` restarts its timer when it gets a different
 * array. `StatusLine` adds the ellipsis, so the texts have none.
 */
const LINES = [
  'Sketching the melody',
  'Laying down the rhythm section',
  'Tuning the strings',
  'Building the chord progression',
  'Recording the vocal take',
  'Layering harmonies',
  'Balancing the low end',
  'Mixing the chorus',
  'Adding reverb and texture',
  'Mastering the final take',
];

/**
 * An amplitude is a base of 0.22, plus an arch that is highest mid-row, plus a ripple, so it stays
 * between 0.22 and 0.92. The first bar gets 0.22 + 0 + 0.34 = 0.56. Delays rise to 1170 ms and
 * start again at 0 after 14 bars.
 */
const WAVE = Array.from({ length: 32 }, (_, index) => ({
  amplitude: 0.22 + 0.35 * Math.sin((Math.PI * index) / 31) + 0.35 * Math.abs(Math.sin(0.85 * index + 1.3)),
  delay: (index % 14) * 90,
}));

export function MusicGenerationPlaceholder() {
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  const status = useCopy(getIosSurfaceLabelsCopy).chat.composingSong;

  return (
    <View
      {...progressBarProps(status, null)}
      style={[
        styles.card,
        { backgroundColor: colors.background, borderColor: withAlpha(colors.border, 0.7) },
      ]}
    >
      <PlaceholderAtmosphere tint={withAlpha(colors.accent, 0.1)} reduceMotion={reduceMotion} />
      <View style={[StyleSheet.absoluteFill, { backgroundColor: withAlpha(colors.primary, 0.05) }]} />
      <PlaceholderBadge icon={Music} sparkleColor={colors.accent} reduceMotion={reduceMotion} />
      <View style={styles.wave}>
        {WAVE.map(({ amplitude, delay }) => (
          <WaveBar
            key={amplitude}
            amplitude={amplitude}
            delay={delay}
            color={colors.primary}
            reduceMotion={reduceMotion}
          />
        ))}
      </View>
      <SectionLabel align="center" style={styles.status}>
        {status}
      </SectionLabel>
      <StatusLine lines={LINES} intervalMs={2600} />
    </View>
  );
}

/**
 * At the full width of 280, the 32 bars of 3 points leave gaps of about 6. Even an amplitude of
 * 0.92 gives a bar of 48, which fits the height of 56.
 */
const styles = StyleSheet.create({
  status: { letterSpacing: 1.4 },
  card: {
    width: '100%',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 20,
    paddingVertical: 24,
    borderRadius: MEDIA_CORNER_RADIUS,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  wave: {
    width: '100%',
    maxWidth: 280,
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
