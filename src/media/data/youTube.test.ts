/*
 * Checks which links yield a video ID: a twelfth character is cut off, ten are too few, and links
 * to a playlist or channel give null.
 */
import { extractYouTubeVideoId } from './youTube';

test.each([
  ['https://www.youtube.com/watch?list=a&v=abcdefghij-&t=1', 'abcdefghij-'],
  ['m.youtube.com/watch?v=abcdefghijkl', 'abcdefghijk'],
  ['https://youtu.be/abc_efghijk?t=1', 'abc_efghijk'],
  ['https://youtube.com/embed/abcdefghijk', 'abcdefghijk'],
  ['https://youtube.com/shorts/abcdefghijk', 'abcdefghijk'],
  ['https://www.youtube.com/watch?v=abcdefghij', null],
  ['https://www.youtube.com/playlist?list=abcdefghijk', null],
  ['https://www.youtube.com/@channel', null],
])('%s', (url, id) => expect(extractYouTubeVideoId(url)).toBe(id));
