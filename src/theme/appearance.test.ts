/*
 * Checks how stored text and a profile are turned into an appearance, and which pending choices
 * still have to be sent. The tests call the functions directly with plain objects and JSON text,
 * without a device store or a service.
 */
import {
  defaultAppearance,
  readAppearance,
  reconcileAppearance,
  unsentAppearance,
  validAppearance,
} from './appearance';

// "Sage" fails because names are case-sensitive, 12 because it isn't a string, and `x` because it
// isn't a field. A bad value drops its own field only.
test('only known fields with known values count', () => {
  expect(
    validAppearance({
      color_theme: 'Sage',
      appearance_mode: 'dark',
      font_style: 'classic',
      font_size: 12,
      x: 1,
    }),
  ).toEqual({ appearance_mode: 'dark', font_style: 'classic' });
  for (const nothing of [null, undefined, 'sage', 7, []]) expect(validAppearance(nothing)).toEqual({});
});

// The text "null" is valid JSON, so it takes another path than the incomplete text, which makes
// the parser throw. In the last row "huge" gives way to the default size, and the pending gold
// overrides the stored graphite.
test.each([
  ['nothing', null, { values: defaultAppearance, pending: {} }],
  ['an incomplete text', '{"values":', { values: defaultAppearance, pending: {} }],
  ['null', 'null', { values: defaultAppearance, pending: {} }],
  [
    'a pending choice, which has priority',
    '{"values":{"color_theme":"graphite","font_size":"huge"},"pending":{"color_theme":"gold"}}',
    { values: { ...defaultAppearance, color_theme: 'gold' }, pending: { color_theme: 'gold' } },
  ],
])('reads %s', (_, text, expected) => expect(readAppearance(text)).toEqual(expected));

test('a choice applies until the profile contains it, and the profile decides on the rest', () => {
  const chosen = readAppearance('{"pending":{"color_theme":"sage","font_size":"large"}}');

  // Midnight differs from the pending sage, so sage stays. The font size is absent here, which
  // doesn't confirm it either, and the unknown mode "x" leaves the current "system" in place.
  const early = reconcileAppearance(chosen, {
    color_theme: 'midnight',
    font_style: 'rounded',
    appearance_mode: 'x',
  });
  expect(early.values).toEqual({
    color_theme: 'sage',
    font_size: 'large',
    font_style: 'rounded',
    appearance_mode: 'system',
  });
  expect(early.pending).toEqual({ color_theme: 'sage', font_size: 'large' });

  const agreed = reconcileAppearance(early, { color_theme: 'sage' });
  expect(agreed.pending).toEqual({ font_size: 'large' });
  // Sage is no longer pending after the profile agreed, so a later gold from the profile replaces
  // it.
  expect(reconcileAppearance(agreed, { color_theme: 'gold' }).values.color_theme).toBe('gold');
});

test('a choice that the service has accepted isn’t sent again', () => {
  expect(unsentAppearance({ color_theme: 'sage', font_size: 'large' }, { color_theme: 'sage' })).toEqual({
    font_size: 'large',
  });
  // Accepting gold says nothing about sage: values are compared, not just field names.
  expect(unsentAppearance({ color_theme: 'sage' }, { color_theme: 'gold' })).toEqual({ color_theme: 'sage' });
});
