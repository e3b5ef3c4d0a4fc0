/** Returns the text to write into an SVG. Only Android needs another one. */
export const lettersToDraw = (text: string) => text;
