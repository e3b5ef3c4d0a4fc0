/*
 * Draws a hairline in the theme's border colour, with `inset` as the margin at both ends.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

export function Divider({ inset = 0 }: { inset?: number }) {
  const { colors } = useTheme();
  return (
    <View
      style={{ height: StyleSheet.hairlineWidth, marginHorizontal: inset, backgroundColor: colors.border }}
    />
  );
}
