/** A way in which replies write formulas. */
type Form = {
  begin: RegExp;
  end: RegExp;
  isBlock?: boolean;
  /** Begins a part with such an end of its own, where the signs are TeX. */
  inner?: RegExp;
  /** Stands between signs that mean themselves, unless `proof` makes a formula of it. */
  words?: RegExp;
  proof?: RegExp;
};

export const SENTENCE = /\p{L}{2} \p{L}{2}/u;
export const LOOKS_LIKE_MATH = /[\\=^_]| \+ /;
export const COMMAND = /\\[a-z]{2}/;

/** A new one comes only with a reply that needs it. */
export const formulaForms: Form[] = [
  // "H$_2$O" and "3$\times$3", but not "$_GET/$_POST".
  { begin: /\$(?=\\|[_^](?!_|[A-Z]{2}))/, end: /(?<=\S)\$/ },
  // "$x$" and "the $n$th", but neither "5$, 10$" nor "$5 (US$ 4)".
  {
    begin: /(?<![\w\p{Nd}])\$(?![\s$,;:)/]|[.!?]\s)/u,
    end: /(?<!\s|\d ?US|[^a-z\d)}](?=\$ ?\d))\$(?!(?!(?:th|st|nd|rd|s|te[nr]?|ième)\b)[\w\p{Nd}{$])/u,
    words: SENTENCE,
  },
  // "$ x $", but neither "5 $ or 10 $" nor "$ 5 or $ 10".
  { begin: /(?<![\w\p{Nd}]|\d\s)\$(?!\S)/u, end: /(?<=\s)\$(?!\s?\d)/, words: /\p{L}{2}/u },
  // But "$$ – Thai" and "($$)" tell how dear a restaurant is.
  {
    begin: /\$\$(?!\$|\s*[,;:)·–—]|[ \t]+\|(?!\S))/,
    end: /\$\$(?!\$)/,
    isBlock: true,
    words: /^[ ./].*\p{L}{2}|^[^\p{L}\d]*$/u,
  },
  // But "Dear \[Your Name\], see \[1, 2\]".
  { begin: /(?<!\w)\\\[/, end: /\\\]/, isBlock: true, words: /^(?!\s)[\d\s,–-]+$|\p{L}{3}/u },
  // "H\(_2\)O", but "wiki/Spline_\(maths\)".
  { begin: /(?<!\w)\\\(|\\\((?=[\\_^])/, end: /\\\)/, words: SENTENCE },
  // The lists of TeX are no formulas.
  {
    begin: /\\begin\{(?!itemize|enumerate)\w+\*?\}/,
    end: /\\end\{\w+\*?\}/,
    inner: /\\begin\{/,
    isBlock: true,
  },
  // Alone at the end of an answer.
  { begin: /\\boxed\{/, end: /\}/, inner: /\{/ },
  // What is left of "\[" and "\(" where somebody took the backslash for an escape.
  { begin: /(?<![^\n])\[(?!\S)/, end: /(?<=\s)\](?![^\n])/, isBlock: true, words: /^/, proof: COMMAND },
  { begin: /\((?![^ ])/, end: /(?<= )\)/, words: /^/, proof: COMMAND },
];
