/*
 * Pins the results of the colour helpers: conversion from HSL, choice of palette, theme names, the
 * glow by hour, colours for ids and translucent colours. The expected values are literal, so a
 * change to a palette or table that they cover has to be repeated here.
 */
import {
  getGreetingGlow,
  getThemeColors,
  hslToHex,
  IDENTITY_HUES,
  identityHue,
  isDesignTheme,
  themeNames,
  withAlpha,
} from './colors';

test.each([
  ['18 58% 48%', '#c15e33'],
  ['20 68% 60%', '#de8254'],
  ['220 24% 98.5%', '#fafbfc'],
  ['0 0% 100%', '#ffffff'],
  ['142 72% 32%', '#178c42'],
])('%s is %s', (hsl, hex) => expect(hslToHex(hsl)).toBe(hex));

test('a theme has a dark palette and a light one, which is used for any other mode', () => {
  const light = getThemeColors('ember', 'light');
  expect(light).toMatchObject({
    background: '#efe9e1',
    primary: '#c15e33',
    accent: '#c15e33',
    info: '#156bc1',
  });
  // `toBe` compares identity: the same palette object must come back, not an equal copy.
  expect(getThemeColors('ember', 'system')).toBe(light);
  expect(getThemeColors('ember', 'dark')).toMatchObject({ primary: '#de8254', primaryForeground: '#22130b' });
});

test('only the names of themes are themes', () => {
  expect(themeNames).toEqual(['graphite', 'midnight', 'sage', 'gold', 'ember']);
  // "toString" exists on every object by inheritance, so it would pass if the check used `in`
  // instead of own properties.
  expect(['sage', 'Ember', '', 'toString', undefined, 3].map(isDesignTheme)).toEqual([
    true,
    false,
    false,
    false,
    false,
    false,
  ]);
});

// The hours lie on both sides of several boundaries, such as 16 and 17. Hour 4 comes before the
// first range of the day and gets the night glow.
test.each([
  [4, 0.38],
  [5, 0.5],
  [8, 0.46],
  [16, 0.42],
  [17, 0.54],
  [21, 0.46],
  [22, 0.38],
])('at %i o’clock the glow of the home screen has an opacity of %d', (hour, opacity) =>
  expect(getGreetingGlow(hour).opacity).toBe(opacity),
);

test('an id always has the same colour', () => {
  // The empty id has hash 0. "a" has 97, and 97 % 6 is 1, hence the second hue.
  expect(['', 'a', 'abc'].map(identityHue)).toEqual(['#f0a868', '#7fb4d6', '#f0a868']);
  expect(IDENTITY_HUES).toContain(identityHue('3f2504e0-4f89-41d3-9a0c-0305e82c3301'));
});

test.each([
  ['#abc', 0.5, 'rgba(170,187,204,0.5)'],
  ['#11223344', 2, 'rgba(17,34,51,1)'],
  ['#000', -1, 'rgba(0,0,0,0)'],
  ['#000', Number.NaN, 'rgba(0,0,0,1)'],
  ['#000', undefined, 'rgba(0,0,0,1)'],
  ['', 0.3, 'rgba(0,0,0,0.3)'],
  ['#12345', 0.5, '#12345'],
  ['red', 0.5, 'red'],
])('%s at %d is %s', (color, alpha, result) => expect(withAlpha(color, alpha)).toBe(result));
