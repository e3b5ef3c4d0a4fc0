import type { HoldCursor } from './holdCursor.types';
import { cursorAfterChange } from './keptCursor.web';

/** Browsers move the cursor to the end when the app changes the text. */
export const holdCursor: HoldCursor = (field, newText) => {
  const area = field as unknown as HTMLTextAreaElement | null;
  if (!area || document.activeElement !== area) return () => {};
  const { value, selectionStart, selectionEnd } = area;
  if (selectionEnd === value.length) return () => {};
  const [start, end] = [selectionStart, selectionEnd].map((place) =>
    cursorAfterChange(newText, value, place),
  );
  return () => {
    if (area.value === newText) area.setSelectionRange(start ?? null, end ?? null);
  };
};
