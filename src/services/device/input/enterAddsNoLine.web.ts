import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { enterLeavesField } from './enterKey';

const handlers = {
  onKeyPress(event: KeyboardEvent<HTMLTextAreaElement>) {
    // 13 is Enter. When it confirms an input method's word, the code is 229.
    if (event.keyCode !== 13 || event.shiftKey) return;
    event.preventDefault();
    // Undefined means yes.
    if (enterLeavesField !== false) event.currentTarget.blur();
  },
};

/** Props for a multi-line field that behaves like a single-line one. `selectLine` recognises it by `selectedByTab`. */
export const enterAddsNoLine = { ...handlers, dataSet: { selectedByTab: '' } } as object as TextInputProps;

/** Undefined after a press. */
let lastKey: string | undefined;
const noteKey = ({ key }: Event & { key?: string }) => {
  lastKey = key;
};
window.addEventListener('keydown', noteKey, true);
window.addEventListener('pointerdown', noteKey, true);

/** Selects the text of a field that was reached with Tab, as browsers do in an `<input>`. */
function selectLine() {
  const field = document.activeElement;
  if (lastKey !== 'Tab' || !(field instanceof HTMLTextAreaElement)) return;
  if (field.dataset.selectedByTab !== undefined && !field.value.includes('\n')) field.select();
}
document.addEventListener('focusin', () => {
  selectLine();
  // Safari sets the cursor after `focusin`, which clears the selection.
  setTimeout(selectLine);
});
