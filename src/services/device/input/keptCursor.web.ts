import { type Ref, useLayoutEffect, useRef } from 'react';
import type { TextInput } from 'react-native';
import { interpolate } from '@/services/interpolate';
import type { KeptCursor } from './keptCursor.types';
import { placeOfLine } from './placeOfLine';

/** Browsers move the cursor to the end when the app changes the text. */
export function useKeptCursor(value = ''): KeptCursor {
  const field = useRef<HTMLTextAreaElement>(null);
  const lastSeen = useRef({ value, start: 0, end: 0 });

  useLayoutEffect(() => {
    const area = field.current;
    const { value: before, start, end } = lastSeen.current;
    // `noteCursor` has already recorded a change that was typed.
    if (!area || before === value) return;
    const selection = {
      start: cursorAfterChange(value, before, start),
      end: cursorAfterChange(value, before, end),
    };
    lastSeen.current = { value, ...selection };
    if (document.activeElement === area) area.setSelectionRange(selection.start, selection.end);
  }, [value]);

  const noteCursor = () => {
    const area = field.current;
    if (area) lastSeen.current = { value: area.value, start: area.selectionStart, end: area.selectionEnd };
  };
  return {
    props: { ref: field as unknown as Ref<TextInput>, onSelectionChange: noteCursor, onChange: noteCursor },
    findLine() {
      const area = field.current;
      if (!area?.scrollTop) return 0;
      const tops = lineTops(area);
      // Converts the position in pixels to the line at the top of the view, such as 3.5.
      return interpolate(tops, [...tops.keys()], area.scrollTop);
    },
    showLine(line) {
      const area = field.current;
      if (!area) return;
      const tops = lineTops(area);
      const cursor = placeOfLine(area.value, line);
      // The next focus scrolls to the cursor, so this moves it as well. On an iPhone, that might open the keyboard.
      if (!CSS.supports('-webkit-touch-callout', 'none')) area.setSelectionRange(cursor, cursor);
      noteCursor();
      area.scrollTop = interpolate([...tops.keys()], tops, line);
    },
  };
}

/**
 * Returns the top of each line in pixels, and the bottom of the last one. A text area doesn't report them, so this
 * measures a hidden copy.
 */
function lineTops(area: HTMLTextAreaElement) {
  const copy = document.createElement('div');
  copy.className = area.className;
  copy.style.cssText = `${area.style.cssText}; position: absolute; visibility: hidden; box-sizing: border-box;
    width: ${area.clientWidth}px; white-space: pre-wrap; overflow-wrap: break-word`;
  for (const line of area.value.split('\n'))
    copy.appendChild(document.createElement('div')).textContent = line || ' ';
  copy.appendChild(document.createElement('div'));
  area.after(copy);
  const start = (copy.firstElementChild as HTMLElement).offsetTop;
  const tops = Array.from(copy.children, (line) => (line as HTMLElement).offsetTop - start);
  copy.remove();
  return tops;
}

/** Keeps the cursor at the same position in its line. */
export function cursorAfterChange(after: string, before: string, cursor: number) {
  const [oldLines, newLines] = [before.split('\n'), after.split('\n')];
  const index = before.slice(0, cursor).split('\n').length - 1;
  const addedLines = newLines.length - oldLines.length;
  // Of several equal lines, chooses the nearest to `index` or to `index + addedLines`: lines may have been added below
  // the cursor's line or above it.
  const distance = (other: number) => Math.min(Math.abs(other - index), Math.abs(other - index - addedLines));
  const [sameLine] = newLines
    .flatMap((line, other) => (line === oldLines[index] ? other : []))
    .sort((a, b) => distance(a) - distance(b));
  if (sameLine !== undefined) return cursor + startOf(newLines, sameLine) - startOf(oldLines, index);

  // If the line has changed, the cursor keeps its distance to the unchanged text before or after it.
  const shorterLength = Math.min(before.length, after.length);
  let [sameAtStart, sameAtEnd] = [0, 0];
  while (sameAtStart < shorterLength && before[sameAtStart] === after[sameAtStart]) sameAtStart++;
  while (sameAtEnd < shorterLength && before.at(-1 - sameAtEnd) === after.at(-1 - sameAtEnd)) sameAtEnd++;
  if (cursor <= sameAtStart) return cursor;
  const shifted = cursor + after.length - before.length;
  // A cursor within replaced text moves to the end of a shorter new text: "one tw|o" → "one 2|".
  return cursor >= before.length - sameAtEnd
    ? shifted
    : Math.min(cursor, Math.max(sameAtStart, after.length - sameAtEnd));
}

const startOf = (lines: string[], index: number) =>
  lines.slice(0, index).reduce((length, line) => length + line.length + 1, 0);
