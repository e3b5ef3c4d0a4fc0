/*
 * Checks how numbers are shortened, rounded and joined with units. Without a spread, a value is
 * written on its own terms; with one, its decimals depend on how close the other values are.
 */
import { formatChartQuantity, formatChartValue, spreadOf } from './formatChartValue';

test.each([
  [1234, '1,234'],
  [12_800, '12.8k'],
  [12_450, '12.4k'],
  [10_000, '10k'],
  [1_500_000, '1.5M'],
  [2e9, '2B'],
  [1.5e12, '1500B'],
  [-2500, '-2,500'],
  [3.14259, '3.14'],
  [2.5, '2.5'],
  [1234.5, '1234.5'],
  [0.1234, '0.123'],
  [-0.5, '-0.5'],
  [0.000_001_23, '0.00000123'],
  [0.000_000_123, '1.23e-7'],
  [-0, '0'],
  [Number.POSITIVE_INFINITY, ''],
])('writes %p as %p', (value, text) => {
  expect(formatChartValue(value)).toBe(text);
});

// The first two differ by about 67 million, less than a tenth of a billion, and get three
// decimals. 12,345 and 12,801 differ by 456, more than a tenth of a thousand, so one is enough.
test.each([
  [
    [1_350_000_000, 1_417_173_173],
    ['1.35B', '1.417B'],
  ],
  [
    [12_345, 12_801],
    ['12.3k', '12.8k'],
  ],
  [[12_345], ['12.3k']],
  [
    [1.0834, 1.0841],
    ['1.0834', '1.0841'],
  ],
  [
    [1.0834, 150],
    ['1.08', '150'],
  ],
])('writes %p as %p, so that close values differ', (values, texts) => {
  expect(values.map((value) => formatChartValue(value, 'en', spreadOf(values)))).toEqual(texts);
});

test.each([
  [1234, '$', '$1,234'],
  [-1500, '€', '-€1,500'],
  [-12_800, '$', '-$12.8k'],
  [45, '%', '45%'],
  [21, '°', '21°'],
  [12, 'kg', '12 kg'],
  [12, undefined, '12'],
])('writes %p %s as %p', (value, unit, text) => {
  expect(formatChartQuantity(value, unit)).toBe(text);
});

test('uses the digits and separators of the language', () => {
  expect(formatChartQuantity(12_800, '₹', 'hi-IN')).toBe('₹12.8k');
  expect(formatChartValue(1234.5, 'bn-BD')).toBe('১২৩৪.৫');
  expect(formatChartValue(2.5, 'de-DE')).toBe('2,5');
});
