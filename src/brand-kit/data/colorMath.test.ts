/*
 * Checks the colour conversions with fixed examples, and the way to HSV and back with random
 * colours.
 */
import fc from 'fast-check';
import { contrastRatio, hexToRgb, hsvToHex, hsvToRgb, initialDraft, rgbToHex } from './colorMath';

test.each([
  [' aBc ', [170, 187, 204]],
  ['#6366f1', [99, 102, 241]],
  ['#abcd', null],
  ['#6366F1FF', null],
  ['teal', null],
])('"%s" is read as %j', (text, rgb) => expect(hexToRgb(text)).toEqual(rgb));

test('converting a colour to HSV and back doesn’t change it', () => {
  const channel = fc.integer({ min: 0, max: 255 });
  fc.assert(
    fc.property(fc.tuple(channel, channel, channel), (rgb) => {
      const hex = rgbToHex(...rgb);
      expect(hsvToHex(initialDraft(hex).hsv)).toBe(hex);
    }),
  );
});

test('halves round up, and the hue goes full circle', () => {
  // Blue is the half: 255 * 0.5 = 127.5 becomes 128. Red is 63.75 and green 95.625.
  expect(hsvToRgb(210, 0.5, 0.5)).toEqual([64, 96, 128]);
  // A hue of 360 must give the same red as 0.
  expect(hsvToRgb(360, 1, 1)).toEqual([255, 0, 0]);
});

test.each([
  ['#000000', '21.00'],
  ['#0F172A', '17.85'],
  ['#6366F1', '4.47'],
  ['#FFFFFF', '1.00'],
])('%s on white has the contrast %s', (hex, ratio) =>
  expect(contrastRatio(hexToRgb(hex) ?? [0, 0, 0], [255, 255, 255]).toFixed(2)).toBe(ratio),
);
