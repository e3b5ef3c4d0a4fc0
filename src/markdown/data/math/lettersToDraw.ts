/** A text within a picture, whose letters join by themselves. */
export const lettersToDraw = (text: string) => text;
