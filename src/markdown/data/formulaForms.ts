/** A way in which replies write formulas. */
type Form = {
  begin: RegExp;
  end: RegExp;
  /** Begins another one, so that this one has no end. */
  next: RegExp;
  isBlock?: boolean;
  /** The signs belong to the formula, and may stand in each other. */
  isTex?: boolean;
  /** Stands between signs that mean themselves, unless `proof` makes a formula of it. */
  words?: RegExp;
  proof?: RegExp;
};

export const SENTENCE = /\p{L}{2} \p{L}{2}/u;
export const LOOKS_LIKE_MATH = /[\\=^_]| \+ /;
export const COMMAND = /\\[a-z]{2}/;

/** A new one comes only with a reply that needs it. */
export const formulaForms: Form[] = [
  // "H$_2$O" and "3$\times$3".
  { begin: /\$(?=\\|[_^](?!_))/, end: /(?<=[^\s$])\$(?!\$)/, next: /\$/ },
  // "$x$" and "the $n$th", but neither "5$, 10$" nor "$5 (US$ 4)".
  {
    begin: /(?<![\w\p{Nd}])\$(?![\s$,;:)/]|[.!?]\s)/u,
    end: /(?<=[^\s$])(?<!(?:\b[A-Z]{1,3}|[^\w)}])(?=\$ ?\d))\$(?!(?!(?:th|st|nd|rd|s|te[nr]?|ième)\b)[\w\p{Nd}{$])/u,
    next: /\$/,
    words: SENTENCE,
  },
  // "$ x $", but neither "5 $ or 10 $" nor "$ 5 or $ 10".
  {
    begin: /(?<![\w\p{Nd}]|\d\s)\$(?!\S)/u,
    end: /(?<=\s)\$(?!\s?\d|\w)/,
    next: /\$/,
    words: /\p{L}{2}|\d,? \p{L}/u,
  },
  // But "$$ – Thai" and "($$)" tell how dear a restaurant is.
  {
    begin: /\$\$(?!\$|\s*[,;:)·–—]|\s+\|)/,
    end: /\$\$(?!\$)/,
    next: /\$\$/,
    isBlock: true,
    words: /\s\p{Lu}\p{L}|\p{Ll}{4}|\p{Lo}{2}|^[^\p{L}\d]*$/u,
  },
  // But "Dear \[Your Name\], see \[1, 2\]".
  {
    begin: /(?<!\w)\\\[|\\\[(?=[\s\\])/,
    end: /\\\]/,
    next: /\\\[/,
    isBlock: true,
    words: /^[\d\s,–-]+$|\p{L}{3}/u,
  },
  // "H\(_2\)O", but "wiki/Spline_\(maths\)".
  { begin: /(?<!\w)\\\(|\\\((?=[\\_^])/, end: /\\\)/, next: /\\\(/, words: SENTENCE },
  // The lists of TeX are no formulas.
  {
    begin: /\\begin\{(?!itemize|enumerate)\w+\*?\}/,
    end: /\\end\{\w+\*?\}/,
    next: /\\begin\{/,
    isBlock: true,
    isTex: true,
  },
  // Alone at the end of an answer.
  { begin: /\\boxed\{/, end: /\}/, next: /\{/, isTex: true },
  // What is left of "\[" and "\(" where somebody took the backslash for an escape.
  {
    begin: /(?<![^\n])\[(?!\S)/,
    end: /(?<=\s)\](?![^\n])/,
    next: /\n\[/,
    isBlock: true,
    words: /^/,
    proof: COMMAND,
  },
  { begin: /\((?![^ ])/, end: /(?<= )\)/, next: /\( /, words: /^/, proof: COMMAND },
];
