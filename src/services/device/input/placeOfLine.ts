import { interpolate } from '@/services/interpolate';

/** The character at which a line begins. A fraction leads into it, to a word's beginning. */
export function placeOfLine(text: string, line: number) {
  const starts = [0, ...Array.from(text.matchAll(/\n/g), ({ index }) => index + 1)];
  const before = text.slice(0, Math.round(interpolate([...starts.keys()], starts, line)));
  // Some languages have no spaces.
  return before.search(/\S{0,40}$/);
}
