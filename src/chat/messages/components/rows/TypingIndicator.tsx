/*
 * Draws one pulsing dot for each entry of the shared hopping beats. The row is exposed as a single
 * labelled image, so a screen reader gets one phrase for it.
 */
import { StyleSheet, View } from 'react-native';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { beats, Pulse } from '@/ui/motion/Pulse';

export function TypingIndicator() {
  const { colors } = useTheme();
  const copy = useCopy(getChatScreenCopy);
  return (
    <View role="img" aria-label={copy.text('activity.thinking')} style={styles.dots}>
      {beats.hopping.map((beat, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the dots never change places
        <Pulse key={index} beat={beat} style={[styles.dot, { backgroundColor: colors.primary }]} />
      ))}
    </View>
  );
}

/**
 * The dots are 8 high and sit at the bottom of a 20 high row, which leaves 12 points above them.
 */
const styles = StyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, height: 20 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
