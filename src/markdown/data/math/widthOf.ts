/** All other characters have a width of 0.5. */
const widths: [RegExp, number][] = [
  [/\p{Mn}/u, 0],
  [/[\s.,:;'’!|ijlftIr()[\]र]|\p{Mc}/u, 0.3],
  [/[\u1100-\u11ff\u2e80-\ud7ff\uf900-\ufaff\uff00-\uffef]/, 1],
  [/[\p{Lu}mw%]/u, 0.7],
  [/[\u0900-\u0eff]/, 0.6],
];

/** Estimates the width of a text in the device's font, in ems. Phones have no web page to measure it. */
export const widthOf = (text: string) =>
  // In Hindi and Bengali, a letter after a virama is joined to the previous one, and only needs the width of an "i".
  [...text.replace(/[\u094d\u09cd]\p{L}/gu, 'i')].reduce(
    (width, letter) => width + (widths.find(([kind]) => kind.test(letter))?.[1] ?? 0.5),
    0,
  );
