import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';

/**
 * Whether the next Tab leaves the field instead of indenting. Without this, keyboard users would be trapped.
 * - undefined: the field has just received the focus. If Tab is released before it is pressed, the user came with it →
 * true.
 * - true: the user came with Tab, or has pressed Escape.
 * - false: the user has clicked or typed in the field.
 */
let nextTabLeaves: boolean | undefined;

const handlers = {
  onFocus() {
    nextTabLeaves = undefined;
  },
  onMouseDown() {
    nextTabLeaves = false;
  },
  onKeyPress({ key, shiftKey, nativeEvent, currentTarget: field }: KeyboardEvent<HTMLTextAreaElement>) {
    if (key === 'Shift') return;
    if (key === 'Tab' && !nextTabLeaves) {
      nativeEvent.preventDefault();
      if (!nativeEvent.isComposing) indent(field, shiftKey);
    }
    // Escape lets the next Tab leave, or leaves the field if Tab already would. After any other key, Tab indents again.
    if (key === 'Escape' && nextTabLeaves) field.blur();
    nextTabLeaves = key === 'Escape' && !nativeEvent.isComposing;
  },
  onKeyUp(event: KeyboardEvent) {
    // With Ctrl, the user came from another tab of the browser.
    if (event.key === 'Tab' && !event.ctrlKey) nextTabLeaves ??= true;
    if (event.key === 'Escape') event.stopPropagation();
  },
};

/** Props for a field with source code, in which Tab indents. */
export const tabIndents = handlers as object as TextInputProps;

/**
 * Indents or unindents the selected lines by what the lines above use: a tab, or 2 to 4 spaces. `execCommand` keeps the
 * browser's undo working.
 */
function indent(field: HTMLTextAreaElement, isUnindent: boolean) {
  const { value, selectionStart: start, selectionEnd: end } = field;
  const lineStart = value.slice(0, start).lastIndexOf('\n') + 1;
  const step = /^( {2,4}|\t)/m.exec(value.slice(0, lineStart))?.[0] ?? '  ';
  if (start === end && !isUnindent) {
    document.execCommand('insertText', false, step);
    return;
  }
  const rest = `${value.slice(lineStart)}\n`;
  // Without a selection, only the leading whitespace is replaced, because undo selects what was replaced. The `- 1`
  // leaves out a line at whose start the selection ends.
  const replacedLength = start === end ? rest.search(/[^ \t]/) : rest.indexOf('\n', end - lineStart - 1);
  const lines = rest.slice(0, replacedLength);
  const indented = isUnindent
    ? lines.replace(new RegExp(`^(\t| {1,${step.length}})`, 'gm'), '')
    : lines.replace(/^(?=.)/gm, step);
  if (indented === lines) return;
  field.setSelectionRange(lineStart, lineStart + replacedLength);
  // Inserts the text as escaped HTML, because `insertText` needs ten seconds for a thousand lines. Firefox accepts only
  // `insertText`.
  const markup = document.createElement('pre');
  markup.textContent = indented;
  if (!document.execCommand('insertHTML', false, markup.innerHTML))
    document.execCommand('insertText', false, indented);
  const newEnd = Math.max(lineStart, end + indented.length - replacedLength);
  field.setSelectionRange(start === end ? newEnd : lineStart, newEnd);
}
