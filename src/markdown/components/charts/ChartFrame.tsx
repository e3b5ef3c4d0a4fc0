import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

export function ChartFrame({ children }: PropsWithChildren) {
  const { colors } = useTheme();
  return (
    <View style={[styles.frame, { borderColor: colors.border, backgroundColor: colors.card }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    marginVertical: 12,
    padding: 14,
    gap: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
  },
});
