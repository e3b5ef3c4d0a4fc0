import { View, type ViewProps } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { type Color, resolveColor } from '@/ui/controls/typography';

/** A surface with a border. `tint` colours it slightly, for a notice or something that is selected. */
export function Card({ tint, style, ...view }: ViewProps & { tint?: Color }) {
  return <View {...view} style={[useCardStyle(tint), style]} />;
}

/** Returns the card's style, for a control that looks like a card. */
export function useCardStyle(tint?: Color) {
  const { colors } = useTheme();
  const tintColor = tint && resolveColor(colors, tint);
  return {
    gap: 10,
    padding: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: tintColor ? withAlpha(tintColor, 0.35) : colors.border,
    backgroundColor: tintColor ? withAlpha(tintColor, 0.08) : colors.card,
  };
}
