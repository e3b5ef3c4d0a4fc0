import { isTypingKey } from './collectTyping.web';

const V = 86;
/** The V key writes another letter on a Cyrillic or Greek keyboard, but its code is the same. */
const isPaste = ({ key, keyCode, ctrlKey, metaKey, shiftKey }: KeyboardEvent) =>
  ((ctrlKey || metaKey) && keyCode === V) || (shiftKey && key === 'Insert');

/** Leaves out browser extensions, which may have a text field in a shadow root. */
const TAKES_NO_TEXT = 'body, #root :not(input, textarea, select, [contenteditable=true])';

/** Whether the user last moved with Tab. A control that was reached with Tab keeps the focus. */
let lastMovedByTab = false;
const forgetTab = () => {
  lastMovedByTab = false;
};
window.addEventListener('pointerdown', forgetTab, true);

/**
 * Focuses the field when the user starts to type or paste while nothing else would take the text. Has no effect below
 * an open modal.
 */
export function focusOnTyping(field: () => { focus: () => void } | null): () => void {
  function focusField(event: KeyboardEvent) {
    if (event.key === 'Tab') lastMovedByTab = true;
    // Outside a field, the space bar scrolls the page.
    if (event.key === ' ' || !(isTypingKey(event) || isPaste(event))) return;
    const focused = document.activeElement as HTMLElement;
    const keepsFocus = lastMovedByTab && focused.tabIndex >= 0;
    if (!keepsFocus && focused.matches(TAKES_NO_TEXT)) field()?.focus();
  }
  window.addEventListener('keydown', focusField, true);
  return () => window.removeEventListener('keydown', focusField, true);
}
