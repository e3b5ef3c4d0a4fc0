/*
 * Checks how the limit, the ending and `kept` determine the cut, including for emoji, which take
 * two UTF-16 units each.
 */
import { shorten } from './shorten';

test.each([
  ['what just fits stays', shorten('abcde', 5), 'abcde'],
  ['the ending counts', shorten('abcdef', 5, '...'), 'ab...'],
  ['an ending on top of the limit', shorten('abcdef', 5, '...', 5), 'abcde...'],
  ['an emoji counts once', shorten('😀😀😀', 3), '😀😀😀'],
  ['an emoji is never halved', shorten('😀😀😀😀😀', 4), '😀😀😀…'],
])('%s', (_, shortened, expected) => expect(shortened).toBe(expected));
