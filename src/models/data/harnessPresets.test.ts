/*
 * Checks that a known command is taken only at the very start, before whitespace or the end, in
 * any letter case, with the rest trimmed.
 */
import { takeSlashPreset } from './harnessPresets';

test.each([
  ['/image a red kite ', 'image', 'a red kite'],
  ['/DECK  ', 'deck', ''],
  ['/build\na clock\nwith hands', 'build', 'a clock\nwith hands'],
  ...['/images', '/ image', ' /image', '/image, please', '/image-2'].map((text) => [
    text,
    undefined,
    undefined,
  ]),
])('%j', (text = '', id, rest) => {
  const taken = takeSlashPreset(text);
  expect([taken?.preset.id, taken?.rest]).toEqual([id, rest]);
});
