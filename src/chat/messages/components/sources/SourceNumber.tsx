/*
 * Draws a source's number, already formatted as a string by the caller, in a small tinted badge.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

/** Looks like the source numbers in the reply's text. */
export function SourceNumber({ children }: { children: string }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: withAlpha(colors.primary, 0.1) }]}>
      <Text size={11.5} lineHeight={16} weight="semiBold" color="primary" style={styles.number}>
        {children}
      </Text>
    </View>
  );
}

/**
 * With a radius of half its height, the badge is a circle at its minimum width and a pill for
 * longer numbers.
 */
const styles = StyleSheet.create({
  number: { fontVariant: ['tabular-nums'] },
  badge: {
    minWidth: 22,
    height: 22,
    paddingHorizontal: 5,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
