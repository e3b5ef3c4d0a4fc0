/**
 * Whether the user is composing a word with an input method, as for Chinese. Changing the field's text would end the
 * word.
 */
export const isComposing = (): boolean => false;
