import { interpolate } from '@/services/interpolate';

/** Returns the index at which a line begins. 2.5 leads to the beginning of a word near the middle of line 2. */
export function placeOfLine(text: string, line: number) {
  const starts = [0, ...Array.from(text.matchAll(/\n/g), ({ index }) => index + 1)];
  const before = text.slice(0, Math.round(interpolate([...starts.keys()], starts, line)));
  // Goes back 40 characters at most, because some languages have no spaces.
  return before.search(/\S{0,40}$/);
}
