/** Whether an input method is in the middle of a word, which would end there if the app wrote into the field. */
export const isComposing = (): boolean => false;
