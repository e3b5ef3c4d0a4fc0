/*
 * Checks the path from theme and accent colours to the gradient's colours, including the limits on
 * chroma and what sRGB can show.
 */
import { gamutMap, oklchToCss, oklchToRgb } from './oklch';
import { deriveOrbPalette, resolveStops } from './orbPalette';

const near = (l: number, c: number, h: number) => ({
  l: expect.closeTo(l),
  c: expect.closeTo(c, 3),
  h: expect.closeTo(h, 0),
});

test('an invalid theme colour gives the warm orb', () => {
  const palette = deriveOrbPalette('#f80');
  expect(palette).toMatchObject({
    shadow: near(0.25, 0.0683, 48),
    light: near(0.85, 0.1063, 66),
    cool: near(0.62, 0.1361, 253),
  });
  expect(oklchToCss(palette.core)).toBe('rgb(196, 107, 57)');
  expect(oklchToCss(palette.core, 0.34)).toBe('rgba(196, 107, 57, 0.340)');
});

test.each([
  ['a blue theme', '#336699', null, near(0.62, 0.0987, 260)],
  ['a grey theme', '#808080', null, near(0.62, 0.09, 260)],
  ['a grey accent', '#336699', '#777777', near(0.62, 0.0987, 260)],
  ['a vivid accent', '#336699', '#ff0000', near(0.62, 0.19, 29.2)],
])('the core under %s', (_, primary, accent, core) => {
  // Grey has too little chroma, so it is raised to 0.09. Red has too much and is cut to 0.19, but
  // keeps its own hue.
  expect(deriveOrbPalette(primary, accent).core).toEqual(core);
});

test("the user's voice makes the orb cooler, but a grey one stays grey", () => {
  const palette = deriveOrbPalette('');
  // Mixing 26% of a nearly opposite hue in a straight line roughly halves the chroma, from 0.13 to
  // 0.067.
  expect(resolveStops(palette, { drain: 0, colorMix: 1, alert: 0 }).core).toEqual(near(0.62, 0.0669, 35.7));
  // A `drain` of 2 counts as 1. The later steps can't bring colour back, as they mix or multiply a
  // chroma of 0.
  const drained = resolveStops(palette, { drain: 2, colorMix: 1, alert: 1, speechTint: 1 });
  expect(Object.values(drained).map(({ c }) => c)).toEqual([0, 0, 0, 0, 0, 0]);
});

test("a colour that sRGB can't show loses only chroma", () => {
  const mapped = gamutMap({ l: 0.85, c: 0.16, h: 76 });
  expect(mapped).toEqual(near(0.85, 0.132, 76));
  expect(Math.max(...oklchToRgb(mapped))).toBeCloseTo(1);
});
