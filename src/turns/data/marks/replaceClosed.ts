type Replacement = (match: string, ...groups: (string | undefined)[]) => string;

/**
 * Replaces matches that end with `bracket`. The text after the last such bracket isn't searched: many beginnings
 * without an end would take quadratic time there.
 */
export function replaceClosed(text: string, bracket: string, pattern: RegExp, replacement: Replacement) {
  const last = text.lastIndexOf(bracket);
  // Includes a line break that may follow the bracket.
  const end = last + 2;
  return last < 0 ? text : text.slice(0, end).replace(pattern, replacement) + text.slice(end);
}
