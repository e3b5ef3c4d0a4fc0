import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';

/** As the marks in the reply's text look. */
export function SourceNumber({ children }: { children: string }) {
  const { colors } = useTheme();
  const type = useSurfaceTypography(typography);
  return (
    <View style={[styles.badge, { backgroundColor: withAlpha(colors.primary, 0.1) }]}>
      <DynamicText style={[styles.number, type.number, { color: colors.primary }]}>{children}</DynamicText>
    </View>
  );
}

const typography = { number: { fontSize: 11.5, lineHeight: 16, fontWeight: '600' } } as const;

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
