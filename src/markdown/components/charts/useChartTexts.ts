import type { TextStyle } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { formatChartQuantity, formatChartValue } from '@/markdown/data/charts/formatChartValue';
import { useTheme } from '@/theme/ThemeProvider';

/**
 * Returns the text styles of a chart, and functions that format its values. Values that differ by less than 1, such as
 * exchange rates, get more decimals.
 */
export function useChartTexts(values?: number[]) {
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
  const decimals = values && Math.max(...values) - Math.min(...values) < 1 ? 4 : 2;
  return {
    smallStyle,
    valueStyle,
    formatValue: (number: number) => formatChartValue(number, intlLocale, decimals),
    formatQuantity: (number: number, unit?: string) =>
      formatChartQuantity(number, unit, intlLocale, decimals),
  };
}
