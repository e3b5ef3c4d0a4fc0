type Replacement = (match: string, ...groups: (string | undefined)[]) => string;

/**
 * Replaces what ends with a bracket. Nothing is looked for behind the last one of its kind: in a text
 * full of beginnings without an end, that would take the square of its length.
 */
export function replaceClosed(text: string, bracket: string, pattern: RegExp, replacement: Replacement) {
  const last = text.lastIndexOf(bracket);
  // With the line's end that may follow.
  const end = last + 2;
  return last < 0 ? text : text.slice(0, end).replace(pattern, replacement) + text.slice(end);
}
