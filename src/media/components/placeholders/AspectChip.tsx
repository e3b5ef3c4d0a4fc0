import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';

/** Names the shape that the medium will have. */
export function AspectChip({ label, top }: { label: string; top: number }) {
  const { colors, fontFamily, fontScale } = useTheme();
  if (!label) return null;
  return (
    <View style={[styles.chip, { top, backgroundColor: withAlpha(colors.foreground, 0.07) }]}>
      <DynamicText
        style={{ color: colors.mutedForeground, fontFamily: fontFamily.medium, fontSize: 11 * fontScale }}
      >
        {label}
      </DynamicText>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 999,
  },
});
