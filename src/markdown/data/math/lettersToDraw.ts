/** Returns the text to use in an SVG. On this platform, Arabic letters are joined automatically. */
export const lettersToDraw = (text: string) => text;
