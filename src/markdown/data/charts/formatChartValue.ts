import { formatLocaleNumber } from '@/i18n/format';

const LARGE = [
  { from: 1e9, unit: 1e9, suffix: 'B' },
  { from: 1e6, unit: 1e6, suffix: 'M' },
  { from: 1e4, unit: 1e3, suffix: 'k' },
];

/** Returns by how much the values differ. Infinity if they are all the same, as these need no more decimals. */
export const spreadOf = (values: number[]) =>
  Math.max(...values) - Math.min(...values) || Number.POSITIVE_INFINITY;

/**
 * Writes a value in short form, such as "12.8k", with the digits and separators of the language. With a small `spread`,
 * it gets more decimals, so that 1.36B and 1.41B don't look the same.
 */
export function formatChartValue(
  value: number,
  intlLocale = 'en',
  spread = Number.POSITIVE_INFINITY,
  hasSeparators = true,
): string {
  if (!Number.isFinite(value)) return '';
  const write = (rounded: number, useGrouping = false) =>
    formatLocaleNumber(intlLocale, rounded, { maximumFractionDigits: 8, useGrouping });

  const size = Math.abs(value);
  const large = LARGE.find(({ from }) => size >= from);
  if (large)
    return write(Number((value / large.unit).toFixed(spread < large.unit / 10 ? 3 : 1))) + large.suffix;
  // Adding 0 turns -0 into 0.
  if (Number.isInteger(value)) return write(value + 0, hasSeparators);
  if (size >= 1) return write(Number(value.toFixed(spread < 1 ? 4 : 2)));
  const rounded = Number(value.toPrecision(3));
  // `write` would cut off the digits of such small numbers.
  return Math.abs(rounded) < 1e-6 ? String(rounded) : write(rounded);
}

/** Writes a value with its unit: "-$12.8k", "45%", "12 kg". */
export function formatChartQuantity(
  value: number,
  unit?: string,
  intlLocale?: string,
  spread?: number,
): string {
  if (unit && /^[$€£₹]$/.test(unit)) {
    return `${value < 0 ? '-' : ''}${unit}${formatChartValue(Math.abs(value), intlLocale, spread)}`;
  }
  const text = formatChartValue(value, intlLocale, spread);
  if (!unit) return text;
  return /^[%°]$/.test(unit) ? text + unit : `${text} ${unit}`;
}
