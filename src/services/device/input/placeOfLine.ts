import { interpolate } from '@/services/interpolate';

/** The character at which a line begins. A fraction leads into it. */
export function placeOfLine(text: string, line: number) {
  const starts = [0, ...Array.from(text.matchAll(/\n/g), ({ index }) => index + 1)];
  return Math.round(interpolate([...starts.keys()], starts, line));
}
