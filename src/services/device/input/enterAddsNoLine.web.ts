import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { enterLeavesField } from './enterKey';

const handlers = {
  onKeyPress(event: KeyboardEvent<HTMLTextAreaElement>) {
    // An input method's own Enter has another code, and Shift+Enter does add a line.
    if (event.keyCode !== 13 || event.shiftKey) return;
    event.preventDefault();
    if (enterLeavesField !== false) event.currentTarget.blur();
  },
};

export const enterAddsNoLine = { ...handlers, dataSet: { selectedByTab: '' } } as object as TextInputProps;

let lastKey: string | undefined;
const note = ({ key }: Event & { key?: string }) => {
  lastKey = key;
};
window.addEventListener('keydown', note, true);
window.addEventListener('pointerdown', note, true);

/** What is typed after Tab replaces a text of one line, as in a browser's own field for one. */
function selectLine() {
  const field = document.activeElement;
  if (lastKey !== 'Tab' || !(field instanceof HTMLTextAreaElement)) return;
  if (field.dataset.selectedByTab !== undefined && !field.value.includes('\n')) field.select();
}
document.addEventListener('focusin', () => {
  selectLine();
  // Safari places the cursor only now.
  setTimeout(selectLine);
});
