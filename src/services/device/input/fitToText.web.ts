import type { TextInput } from 'react-native';

/** Fits a multi-line field's height to its text. Call it after each change. */
export function fitToText(field: TextInput) {
  const area = field as unknown as HTMLTextAreaElement;
  const { style, parentElement } = area;
  if (style.getPropertyValue('field-sizing')) return;
  if (CSS.supports('field-sizing', 'content')) return style.setProperty('field-sizing', 'content');
  // Older browsers only measure the text in a low field. Its parent keeps its height meanwhile, or a list above the
  // field would grow for a moment and lose its scroll position.
  const frame = parentElement?.style;
  const minHeight = frame?.minHeight ?? '';
  if (frame) frame.minHeight = `${parentElement?.offsetHeight}px`;
  area.rows = 1;
  style.height = 'auto';
  const height = area.scrollHeight;
  style.height = `${height}px`;
  if (frame) frame.minHeight = minHeight;
}
