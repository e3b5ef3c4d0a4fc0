/*
 * Shows the voice in use with its name, its style and a button to hear it. The button and the
 * moving bars aren't connected directly: a press changes the shared preview state, and the card
 * reads the status of the same voice from there.
 */
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';
import { useVoicePreview } from '@/voice/ui/stores/voicePreview';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { PreviewButton } from './PreviewButton';
import { useVoiceDescription } from './useVoiceDescription';

/** The bars that move while the sample is playing. */
const BARS = [7, 13, 21, 16, 9, 18, 6].map((height, index) => ({
  height,
  motion: defineMotion({
    frames: { from: { transform: 'scaleY(0.4)' }, to: { transform: 'scaleY(1)' } },
    animationDuration: '380ms',
    animationDelay: `${index * 90}ms`,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationFillMode: 'backwards',
  }),
}));

/**
 * Each bar starts 90 ms after the one before, so the third waits 180 ms. The fill mode 'backwards'
 * applies the first frame during that wait, which holds the bar at 0.4 of its height instead of
 * letting it jump down when its turn comes.
 */
export function CurrentVoiceCard({ voice, disabled }: { voice: string; disabled: boolean }) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const { name, style } = useVoiceDescription(voice);
  // The button's sample has no `key`, so its status is stored under the voice, as it is read here.
  // If the sample gets a key, this must use the same one.
  const isPlaying = useVoicePreview(voice) === 'playing';
  // With reduced motion the bars still appear, as a sign that the sample is playing, but they get
  // no motion.
  const reduceMotion = useReduceMotion();

  // The bars use their height as React key, so the heights in `BARS` must stay different from each
  // other.
  return (
    <Row gap={14} style={[styles.card, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}>
      <PreviewButton
        size={46}
        sample={{ voice }}
        playLabel={ui('Preview {{p0}} voice', { p0: name })}
        stopLabel={ui('Stop {{p0}} preview', { p0: name })}
        disabled={disabled}
        disabledOpacity={0.4}
      />
      <View style={styles.texts}>
        <Text size={20} weight="serif" align="start">
          {name}
        </Text>
        <Text size={13} color="mutedForeground" align="start">
          {ui('{{p0}} · your current voice', { p0: style })}
        </Text>
      </View>
      {isPlaying && (
        <Row aria-hidden gap={3}>
          {BARS.map(({ height, motion }) => (
            <MotionView
              key={height}
              motion={reduceMotion ? null : motion}
              style={[styles.bar, { height, backgroundColor: colors.primary }]}
            />
          ))}
        </Row>
      )}
    </Row>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, borderRadius: 18, borderWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1, gap: 2 },
  bar: { width: 2.5, borderRadius: 2 },
});
