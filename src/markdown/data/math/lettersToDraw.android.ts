import { withLetterForms } from './letterForms';

/** Within a picture Android draws each letter by itself, so that Arabic words would fall apart. */
export const lettersToDraw = withLetterForms;
