import Svg, { Path } from 'react-native-svg';
import { useTheme } from '@/theme/ThemeProvider';
import { providerMark } from './providerMarks';

/** The logo of the company that made a model. Screen readers skip it. */
export function ProviderIcon({ provider, size = 24 }: { provider: string; size?: number }) {
  const { colors, colorMode } = useTheme();
  const mark = providerMark(provider);
  const color = mark.isInk && colorMode === 'dark' ? colors.foreground : mark.color;

  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      {mark.shapes.map(({ d, opacity, line }) => (
        <Path
          key={d}
          d={d}
          opacity={opacity}
          fill={line ? 'none' : color}
          fillRule="evenodd"
          stroke={line ? color : 'none'}
          strokeWidth={line}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Svg>
  );
}
