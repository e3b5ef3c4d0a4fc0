/**
 * Arabic letters have different forms at the beginning, in the middle and at the end of a word. Where text is drawn
 * letter by letter, this module replaces each letter by the character of its form. Unicode lists the four forms in the
 * order below.
 */
const [ALONE, LAST, FIRST, WITHIN] = [0, 1, 2, 3];

/** Where Unicode lists the forms of letters. */
const RANGES = [
  [0xfb50, 0xfbb1],
  [0xfbfc, 0xfbff],
  [0xfe80, 0xfefc],
] as const;

function readForms() {
  const forms = new Map<string, string[]>();
  for (const [start, end] of RANGES) {
    for (let code = start; code <= end; code++) {
      const form = String.fromCharCode(code);
      const letter = form.normalize('NFKC');
      forms.set(letter, [...(forms.get(letter) ?? []), form]);
    }
  }
  return forms;
}
let forms: ReturnType<typeof readForms> | undefined;

/** "لا" counts as a single letter. */
const LETTER_WITH_VOWELS = /\u0644[\u0622\u0623\u0625\u0627]|[\s\S]\p{Mn}*/gu;

export function joinArabicLetters(text: string): string {
  if (!/[\u0620-\u06ff]/.test(text)) return text;
  forms ??= readForms();
  const letters = (text.match(LETTER_WITH_VOWELS) ?? []).map((withVowels) => {
    const letter = withVowels.replace(/\p{Mn}+$/u, '');
    return { letter, vowels: withVowels.slice(letter.length), shapes: forms?.get(letter) ?? [] };
  });
  return letters
    .map(({ letter, vowels, shapes }, at) => {
      const isJoinedToPrevious = !!shapes[LAST] && !!letters[at - 1]?.shapes[FIRST];
      const isJoinedToNext = !!shapes[FIRST] && !!letters[at + 1]?.shapes[LAST];
      const shape = isJoinedToPrevious ? (isJoinedToNext ? WITHIN : LAST) : isJoinedToNext ? FIRST : ALONE;
      return (shapes[shape] ?? letter) + vowels;
    })
    .join('');
}
