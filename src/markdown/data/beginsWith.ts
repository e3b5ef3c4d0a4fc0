/**
 * Does the same as `startsWith`. That is a thousand times slower for long texts, because JavaScript engines compare
 * them character by character.
 */
export const beginsWith = (text: string, beginning: string) => text.slice(0, beginning.length) === beginning;
