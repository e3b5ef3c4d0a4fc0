/*
 * Draws an icon centred on a square or circular tile. Without a `fill`, the background is the
 * icon's own colour at an opacity of 0.125.
 */
import { View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from './controls/Icon';
import { type Color, resolveColor } from './controls/typography';

type IconTileProps = {
  icon: IconSource;
  color: Color;
  /** By default, a faint version of the icon's colour. */
  fill?: Color;
  /**
   * Sets the corners too: 36 gives a radius of 10 (36 × 0.29, rounded), or 18 if `round`.
   */
  size?: number;
  /**
   * Doesn't follow `size`, so a larger tile keeps an icon of 17 unless this is passed too.
   */
  iconSize?: number;
  round?: boolean;
};

/** An icon on a coloured square or circle. */
export function IconTile({ icon, color, fill, size = 36, iconSize = 17, round }: IconTileProps) {
  const { colors } = useTheme();
  return (
    <View
      style={{
        width: size,
        height: size,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: round ? size / 2 : Math.round(size * 0.29),
        backgroundColor: fill ? resolveColor(colors, fill) : withAlpha(resolveColor(colors, color), 0.125),
      }}
    >
      <Icon source={icon} size={iconSize} color={color} />
    </View>
  );
}
