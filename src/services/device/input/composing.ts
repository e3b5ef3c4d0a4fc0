/**
 * Whether an input method is composing a word. If the app changed the field's text now, the word would end
 * there.
 */
export const isComposing = (): boolean => false;
