import { joinArabicLetters } from './letterForms';

/** In an SVG, Android draws each letter separately, so Arabic letters have to be replaced by their joined forms. */
export const lettersToDraw = joinArabicLetters;
