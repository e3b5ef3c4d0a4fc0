import type { TextStyle } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { formatChartQuantity, formatChartValue } from '@/markdown/data/charts/formatChartValue';
import { useTheme } from '@/theme/ThemeProvider';

/**
 * Returns the text styles of a chart, and functions that format its values. `spread` is by how much these differ: close
 * values, such as exchange rates, get more decimals.
 */
export function useChartTexts(spread?: number) {
  const { colors, fontFamily } = useTheme();
  const { intlLocale } = useLocalization();
  const smallStyle: TextStyle = {
    fontFamily: fontFamily.regular,
    fontSize: 12.5,
    lineHeight: 18,
    color: colors.mutedForeground,
  };
  const valueStyle: TextStyle = {
    ...smallStyle,
    fontFamily: fontFamily.medium,
    fontVariant: ['tabular-nums'],
    color: colors.foreground,
  };
  return {
    smallStyle,
    valueStyle,
    formatValue: (number: number) => formatChartValue(number, intlLocale, spread),
    /** For the horizontal values of a scatter chart, which may be years: "2015", not "2,015". */
    formatX: (number: number) => formatChartValue(number, intlLocale, spread, false),
    formatQuantity: (number: number, unit?: string) => formatChartQuantity(number, unit, intlLocale, spread),
  };
}
