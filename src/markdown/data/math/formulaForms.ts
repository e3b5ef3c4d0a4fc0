/** A way in which replies write formulas, such as "$x$". */
type Form = {
  begin: RegExp;
  end: RegExp;
  isBlock?: boolean;
  /**
   * Matches the beginning of a nested part with the same end as the formula, such as the "{" within "\boxed{…}". Only
   * set if the delimiters are TeX.
   */
  inner?: RegExp;
  /** Text that matches this isn't a formula, unless it also matches `proof`. */
  prose?: RegExp;
  /** `LOOKS_LIKE_MATH` by default. */
  proof?: RegExp;
};

export const SENTENCE = /\p{L}{2} \p{L}{2}/u;
export const LOOKS_LIKE_MATH = /[\\=^_]| \+ /;
export const COMMAND = /\\[a-z]{2}/;
const ANY_TEXT = /^/;

/** Add a form only when a real reply needs it. */
export const formulaForms: Form[] = [
  // "H$_2$O" and "3$\times$3", but not "$_GET/$_POST".
  { begin: /\$(?=\\|[_^](?!_|[A-Z]{2}))/, end: /(?<=\S)\$/ },
  // "$x$" and "the $n$th", but neither "5$, 10$" nor "$5 (US$ 4)". The second "$" mustn't follow a space, nor come
  // before a word, except for an ending such as "th".
  {
    begin: /(?<![\w\p{Nd}])\$(?![\s$,;:)/]|[.!?]\s)/u,
    end: /(?<!\s|\d ?US|[^a-z\d)}](?=\$ ?\d))\$(?!(?!(?:th|st|nd|rd|s|te[nr]?|ième)\b)[\w\p{Nd}{$])/u,
    prose: SENTENCE,
  },
  // "$ x $", but neither "5 $ or 10 $" nor "$ 5 or $ 10", nor "$ = cheap, $$ = fair".
  {
    begin: /(?<![\w\p{Nd}]|\d\s)\$(?!\S| = (?:\p{L}{3}|\p{Sc}))/u,
    end: /(?<=\s)\$(?!\s?\d)/,
    prose: /\p{L}{2}/u,
  },
  // "$$x$$", but neither "$$ – Thai", "$$ = fair" nor "($$)", which are price ranges. They also end the lines of a list,
  // unlike a formula on its own lines.
  {
    begin: /\$\$(?!\$|\s*[,;:)·–—]|[ \t]+\|(?!\S)| = (?:\p{L}{3}|\p{Sc}))/u,
    end: /\$\$(?!\$)/,
    isBlock: true,
    prose: /^(?!\n.*\n$)\s*[ ./\n].*\p{L}{2}|^[^\p{L}\d]*$/u,
  },
  // "\[x\]", but neither "Dear \[Your Name\]" nor "see \[1, 2\]".
  { begin: /(?<!\w)\\\[/, end: /\\\]/, isBlock: true, prose: /^(?!\s)[\d\s,–-]+$|\p{L}{3}/u },
  // "H\(_2\)O", but not "wiki/Spline_\(maths\)".
  { begin: /(?<!\w)\\\(|\\\((?=[\\_^])/, end: /\\\)/, prose: SENTENCE },
  // TeX environments, except for lists.
  {
    begin: /\\begin\{(?!itemize|enumerate)\w+\*?\}/,
    end: /\\end\{\w+\*?\}/,
    inner: /\\begin\{/,
    isBlock: true,
  },
  // "\boxed{42}", as models write it without other delimiters.
  { begin: /\\boxed\{/, end: /\}/, inner: /\{/ },
  // "[ x ]" and "( x )" with a TeX command, which were "\[ x \]" and "\( x \)" before they lost their backslashes.
  { begin: /(?<![^\n])\[(?!\S)/, end: /(?<=\s)\](?![^\n])/, isBlock: true, prose: ANY_TEXT, proof: COMMAND },
  { begin: /\((?![^ ])/, end: /(?<= )\)/, prose: ANY_TEXT, proof: COMMAND },
];
