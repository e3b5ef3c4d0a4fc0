import { type Ref, useLayoutEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

/** A browser puts the cursor at the text's end when the text changes from outside. */
export function useKeptCursor(value = '') {
  const field = useRef<HTMLTextAreaElement>(null);
  const seen = useRef({ value, start: 0, end: 0 });

  useLayoutEffect(() => {
    const area = field.current;
    const { value: before, start, end } = seen.current;
    // What was typed has been seen already.
    if (!area || before === value) return;
    const places = { start: placeIn(value, before, start), end: placeIn(value, before, end) };
    seen.current = { value, ...places };
    if (document.activeElement === area) area.setSelectionRange(places.start, places.end);
  }, [value]);

  const note = () => {
    const area = field.current;
    if (area) seen.current = { value: area.value, start: area.selectionStart, end: area.selectionEnd };
  };
  return { ref: field as unknown as Ref<TextInput>, onSelectionChange: note, onChange: note };
}

/** Still beside the same text, if that is there. */
function placeIn(after: string, before: string, place: number) {
  const [old, lines] = [before.split('\n'), after.split('\n')];
  const index = before.slice(0, place).split('\n').length - 1;
  const grown = lines.length - old.length;
  const distance = (other: number) => Math.min(Math.abs(other - index), Math.abs(other - index - grown));
  const [twin] = lines
    .flatMap((line, other) => (line === old[index] ? other : []))
    .sort((a, b) => distance(a) - distance(b));
  if (twin !== undefined) return place + startOf(lines, twin) - startOf(old, index);

  // The line itself has changed.
  const least = Math.min(before.length, after.length);
  let [start, end] = [0, 0];
  while (start < least && before[start] === after[start]) start++;
  while (end < least && before.at(-1 - end) === after.at(-1 - end)) end++;
  if (place <= start) return place;
  const shifted = place + after.length - before.length;
  return place >= before.length - end ? shifted : Math.min(place, Math.max(start, after.length - end));
}

const startOf = (lines: string[], index: number) =>
  lines.slice(0, index).reduce((length, line) => length + line.length + 1, 0);
