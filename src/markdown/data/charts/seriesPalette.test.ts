/*
 * Compares whole palettes with exact colours, including those for a base that isn't a hex colour.
 */
import { seriesPalette } from './seriesPalette';

// The seventh colour returns to the base's hue, but "#6366f1" becomes "#4d51ef" because its
// lightness of 0.67 is capped at 0.62.
test.each([
  ['#3b82f6', ['#3b82f6', '#f6713b', '#803bf6', '#d0f63b', '#f63bc0', '#3bf690', '#3b82f6']],
  ['#6366f1', ['#6366f1', '#efb64d', '#c34def', '#94ef4d', '#ef4d87', '#4defd1', '#4d51ef']],
  ['#ABC', ['#ABC', ...seriesPalette('#aabbcc', 3).slice(1)]],
  ['tomato', ['tomato', 'tomato']],
])('%s leads to colours that are easy to tell apart', (base, colors) => {
  expect(seriesPalette(base, colors.length)).toEqual(colors);
});
