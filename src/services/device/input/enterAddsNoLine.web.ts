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
document.addEventListener('focusin', ({ target }) => {
  if (lastKey !== 'Tab' || !(target instanceof HTMLTextAreaElement) || target.value.includes('\n')) return;
  if (target.dataset.selectedByTab !== undefined) target.select();
});
