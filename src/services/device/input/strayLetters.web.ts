import { isLetter } from './takeLetters.web';

const V = 86;
/** By its code: a Cyrillic or Greek keyboard writes another letter with that key. */
const isPaste = ({ key, keyCode, ctrlKey, metaKey, shiftKey }: KeyboardEvent) =>
  ((ctrlKey || metaKey) && keyCode === V) || (shiftKey && key === 'Insert');

/** Fields that a browser's extension has put beside the app look like any other element from here. */
const TAKES_NO_LETTERS = 'body, #root :not(input, textarea, select, [contenteditable=true])';

/** Whoever has come to a control by keys keeps their place there; a mouse leaves the focus wherever it has pressed. */
let cameByKeys = false;
const notePress = () => {
  cameByKeys = false;
};
window.addEventListener('pointerdown', notePress, true);

/** Below an open window the field is out of reach, and the focus stays. */
export function catchLetters(field: () => { focus: () => void } | null): () => void {
  function lead(event: KeyboardEvent) {
    if (event.key === 'Tab') cameByKeys = true;
    // A space scrolls.
    if (event.key === ' ' || !(isLetter(event) || isPaste(event))) return;
    const focused = document.activeElement as HTMLElement;
    const keepsPlace = cameByKeys && focused.tabIndex >= 0;
    if (!keepsPlace && focused.matches(TAKES_NO_LETTERS)) field()?.focus();
  }
  window.addEventListener('keydown', lead, true);
  return () => window.removeEventListener('keydown', lead, true);
}
