import type shellTexts from './texts/shell.hi';

/**
 * Every English wording that has its translations: one file for each area and language in `texts/`.
 * A wording that is missing there doesn't compile.
 */
export type UiText = keyof typeof shellTexts;
