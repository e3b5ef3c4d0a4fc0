/*
 * Draws a bordered group in the theme's card colours. The caller's props come before `style`, so
 * they can replace the role but not the look, which the type also rules out.
 */
import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

/** The frame of an approval or a question card. */
export function CardFrame(props: Omit<ComponentPropsWithRef<typeof View>, 'style'>) {
  const { colors } = useTheme();
  return (
    <View
      role="group"
      collapsable={false}
      {...props}
      style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}
    />
  );
}

const styles = StyleSheet.create({ card: { gap: 14, padding: 16, borderRadius: 18, borderWidth: 1 } });
