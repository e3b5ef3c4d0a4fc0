// The keyboard's language determines the typographic quotes: “English”, „German“ or «French».
const DOUBLE_QUOTES = /[“”„«»]/g;
const SINGLE_QUOTES = /[‘’‚‹›]/g;

/**
 * iOS turns typed quotes into typographic ones, and "--" into a dash, which breaks code. React Native can't switch that
 * off, so this restores what was typed between the texts `before` and `after`. Pasted text stays as it is.
 */
export function withPlainMarks(before: string, after: string) {
  // Saves comparing long texts at each letter.
  if (!/[“”„«»‘’‚‹›—]/.test(after)) return after;
  const shorterLength = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorterLength && before[start] === after[start]) start++;
  let sameAtEnd = 0;
  while (sameAtEnd < shorterLength - start && before.at(-1 - sameAtEnd) === after.at(-1 - sameAtEnd))
    sameAtEnd++;
  const removed = before.slice(start, before.length - sameAtEnd);
  const added = after.slice(start, after.length - sameAtEnd);
  // A fast typist's next letter may arrive before the field has the restored quote: `"` becomes `“a`.
  if (added.length > Math.min(removed.length, 2) + 1) return after;
  const typed = added.replace(DOUBLE_QUOTES, '"').replace(SINGLE_QUOTES, "'");
  // A dash that replaces no hyphen was chosen on the keyboard.
  return (
    after.slice(0, start) +
    (removed.includes('-') ? typed.replace('—', '--') : typed) +
    after.slice(start + added.length)
  );
}
