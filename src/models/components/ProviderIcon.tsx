/*
 * Draws a provider's logo as SVG paths, filled or stroked depending on whether a shape has a
 * `lineWidth`.
 */
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '@/theme/ThemeProvider';
import { providerLogo } from './providerLogo';

export function ProviderIcon({ provider, size = 24 }: { provider: string; size?: number }) {
  const { colors, colorMode } = useTheme();
  const logo = providerLogo(provider);
  // Only logos marked `isDark` change, and only in dark mode, where they take the theme's
  // foreground colour. All others keep their own.
  const color = logo.isDark && colorMode === 'dark' ? colors.foreground : logo.color;

  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      {logo.shapes.map(({ d, opacity, lineWidth }) => (
        <Path
          key={d}
          d={d}
          opacity={opacity}
          fill={lineWidth ? 'none' : color}
          fillRule="evenodd"
          stroke={lineWidth ? color : 'none'}
          strokeWidth={lineWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Svg>
  );
}
