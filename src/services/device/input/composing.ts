/**
 * Whether the user is composing a word with an input method, as for Chinese. If the app changed the field's text now,
 * the word would end there.
 */
export const isComposing = (): boolean => false;
