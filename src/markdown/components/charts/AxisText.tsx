/*
 * Draws one piece of SVG text in the muted colour and regular font that the texts of a chart
 * share, at the position and anchor its caller gives, after passing it through lettersToDraw.
 */
import { Text } from 'react-native-svg';
import { chartArea } from '@/markdown/data/charts/chartArea';
import { lettersToDraw } from '@/markdown/data/math/lettersToDraw';
import { useTheme } from '@/theme/ThemeProvider';

type Props = { x: number; y: number; anchor: 'start' | 'middle' | 'end'; children: string };

export function AxisText({ anchor, children, ...position }: Props) {
  const { colors, fontFamily } = useTheme();
  return (
    <Text
      {...position}
      fill={colors.mutedForeground}
      fontFamily={fontFamily.regular}
      fontSize={chartArea.textSize}
      textAnchor={anchor}
    >
      {lettersToDraw(children)}
    </Text>
  );
}
