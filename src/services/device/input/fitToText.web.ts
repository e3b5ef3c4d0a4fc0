import type { TextInput } from 'react-native';

/** Fits a multi-line field's height to its text. Call it after each change. */
export function fitToText(field: TextInput) {
  const area = field as unknown as HTMLTextAreaElement;
  const { style } = area;
  if (style.getPropertyValue('field-sizing')) return;
  if (CSS.supports('field-sizing', 'content')) return style.setProperty('field-sizing', 'content');
  area.rows = 1;
  style.height = 'auto';
  style.height = `${area.scrollHeight}px`;
}
