import { formatLocaleNumber } from '@/i18n/format';

const LARGE = [
  { from: 1e9, unit: 1e9, suffix: 'B' },
  { from: 1e6, unit: 1e6, suffix: 'M' },
  { from: 1e4, unit: 1e3, suffix: 'k' },
];

/** A short text for a value, with the digits and signs that are usual in the language. */
export function formatChartValue(value: number, intlLocale = 'en'): string {
  if (!Number.isFinite(value)) return '';
  const write = (rounded: number, useGrouping = false) =>
    formatLocaleNumber(intlLocale, rounded, { maximumFractionDigits: 8, useGrouping });

  const size = Math.abs(value);
  const large = LARGE.find(({ from }) => size >= from);
  if (large) return write(Number((value / large.unit).toFixed(1))) + large.suffix;
  // Adding nothing takes the sign from a negative zero.
  if (Number.isInteger(value)) return write(value + 0, true);
  if (size >= 1) return write(Number(value.toFixed(2)));
  const rounded = Number(value.toPrecision(3));
  return Math.abs(rounded) < 1e-6 ? String(rounded) : write(rounded);
}

/** The value with its unit, as one writes it: "-$12.8k", "45%", "12 kg". */
export function formatChartQuantity(value: number, unit?: string, intlLocale?: string): string {
  if (unit && /^[$€£₹]$/.test(unit)) {
    return `${value < 0 ? '-' : ''}${unit}${formatChartValue(Math.abs(value), intlLocale)}`;
  }
  const text = formatChartValue(value, intlLocale);
  if (!unit) return text;
  return /^[%°]$/.test(unit) ? text + unit : `${text} ${unit}`;
}
