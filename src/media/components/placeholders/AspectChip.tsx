/*
 * Draws a small pill with a text in it, `top` points below its parent's top edge. It is positioned
 * absolutely, so the parent's other children don't move to make room.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

/** Shows the aspect ratio of the coming image or video, such as "16:9". */
export function AspectChip({ label, top }: { label: string; top: number }) {
  const { colors } = useTheme();
  // Without this, an empty label would leave a bare pill.
  if (!label) return null;
  return (
    <View style={[styles.chip, { top, backgroundColor: withAlpha(colors.foreground, 0.07) }]}>
      <Text size={11} weight="medium" color="mutedForeground">
        {label}
      </Text>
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
