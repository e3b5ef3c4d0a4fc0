/*
 * Renders the block of text under the orb from props alone. The mode and caption come ready-made
 * from the orb's state; here the mode only chooses colours, and the optional lines disappear when
 * they have no text.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import { formatVoiceTimer, type OrbState } from '../data/orbState';

/**
 * Needs an entry for every mode, since `mode` is used as its key. `as const` keeps the values as
 * literal colour names, with which the theme's colours can be indexed. Five modes share `success`,
 * so only the caption tells them apart.
 */
const DOT_COLORS = {
  error: 'destructive',
  awaiting: 'warning',
  speaking: 'primary',
  muted: 'mutedForeground',
  idle: 'success',
  connecting: 'success',
  listening: 'success',
  thinking: 'success',
  working: 'success',
} as const;

type Props = OrbState & {
  displayName: string;
  /** In seconds. Null hides the timer. */
  elapsed: number | null;
  /**
   * `false` is allowed so that a caller can write `condition && text`.
   */
  hint?: string | false;
  subtitle?: string | null;
};

/** The texts below the orb: the persona's name, the state of the call, a hint and a subtitle. */
export function VoiceHeroCaption({ displayName, mode, caption, elapsed, hint, subtitle }: Props) {
  const { colors } = useTheme();
  // The timer is compared with null because 0 is a valid time: a call that has just begun shows
  // its timer.
  return (
    <View style={styles.block}>
      <Text role="heading" size={22} weight="serif" numberOfLines={1}>
        {displayName}
      </Text>
      <Row gap={7} style={styles.status}>
        <Dot size={7} color={colors[DOT_COLORS[mode]]} />
        <Text
          size={14}
          color={mode === 'error' ? 'destructive' : 'mutedForeground'}
          numberOfLines={1}
          style={styles.caption}
        >
          {caption}
        </Text>
        {elapsed !== null && (
          <Text role="timer" size={14} color="mutedForeground" style={styles.timer}>
            {`·  ${formatVoiceTimer(elapsed)}`}
          </Text>
        )}
      </Row>
      {hint ? (
        <Text size={12} color="mutedForeground" align="center" numberOfLines={2}>
          {hint}
        </Text>
      ) : null}
      {subtitle ? (
        <Text size={18} lineHeight={24} weight="serif" align="center" style={styles.subtitle}>
          {subtitle}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Touches pass through the block to what lies behind it. In the status row only the caption
 * shrinks, so a long one is cut off before the timer is, and digits of equal width keep the row
 * from shifting each second.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: 6, paddingHorizontal: 28, pointerEvents: 'none' },
  status: { maxWidth: '100%' },
  caption: { flexShrink: 1 },
  timer: { flexShrink: 0, fontVariant: ['tabular-nums'] },
  subtitle: { marginTop: 12 },
});
