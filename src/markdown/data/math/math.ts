import { COMMAND, formulaForms, LOOKS_LIKE_MATH, SENTENCE } from './formulaForms';

/*
 * Finds the math in a text, and replaces it with placeholders while the rest is parsed as markdown: "Since $x$" becomes
 * "Since %%MATH_k3f9%%". `formulaForms` lists the delimiters.
 */

export type MathExpression = {
  id: string;
  /** The formula in TeX, without delimiters such as "$". */
  expression: string;
  isBlock: boolean;
  /** The formula with its delimiters. */
  source: string;
};

/** Matches a placeholder. The group is the expression's id. */
export const mathPlaceholders = () => /%%MATH_([^%]+)%%/g;

/** Estimates the number of symbols, which determines how long drawing takes. */
export const countSymbols = (tex: string) => tex.replace(/\\[a-z]+/gi, '.').replace(/[\s{}^_]/g, '').length;

const either = (...patterns: RegExp[]) => patterns.map(({ source }) => source).join('|');

/** Matches code, which contains no math: first fenced code, then inline code. */
const CODE = either(
  /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)?(?<fence>`{3,}|~{3,})[^`\n]*(?:\n(?:[\s\S]*?^[ \t>]*\k<fence>[`~]*[ \t]*$|[\s\S]*)|$)/,
  /(?<!`)(?<ticks>`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\k<ticks>(?!`)/,
);
const ESCAPED = /\\[\s\S]?/;
const nextToken = new RegExp(
  `${CODE}|${either(...formulaForms.map(({ begin }) => begin), /\$+/, ESCAPED)}`,
  'gmu',
);

/**
 * Matches a delimiter that can begin a formula. In "$5 or $x$", only the second "$" does: a formula can't contain its
 * own delimiter.
 */
const DELIMITER = /\$+|\\[[(]|(?<=\n)\[(?!\S)|\((?= )/;
/** Matches code, bold text and links, none of which can be within a formula. */
const NOT_IN_FORMULA = /`|(?<![{^])\*\*|\]\(\w+:/;
/** Matches a line break before another paragraph, list item or table row. */
const NEXT_BLOCK = /\n(?=[ \t>]*(?:\n|(?:[-*+•]|\d{1,9}[.)]) |\|))/;

/**
 * Each form of a formula, with a pattern that finds its `end`, a nested part with the same end (`inner`), another
 * `delimiter`, the beginning of the next `block`, or something that no formula contains (`stop`).
 */
const readers = formulaForms.map(({ begin, end, ...form }) => {
  const parts = [
    `(?<end>${end.source})`,
    // Skips text in TeX, which can contain formulas itself: "\text{if $x$}".
    /\\text\w*\{[^{}]*(?:\}|$)/.source,
    `(?<inner>${form.inner?.source ?? '(?!)'})|(?<delimiter>${DELIMITER.source})`,
    `(?<stop>${NOT_IN_FORMULA.source})|(?<block>${NEXT_BLOCK.source})`,
    ESCAPED.source,
  ];
  return { ...form, begin: new RegExp(begin.source, 'uy'), parts: new RegExp(parts.join('|'), 'gu') };
});

type Reader = (typeof readers)[number];

function isAt(pattern: RegExp, text: string, at: number) {
  pattern.lastIndex = at;
  return pattern.test(text);
}

const lineBefore = (text: string, at: number) => text.slice(text.lastIndexOf('\n', at - 1) + 1, at);

/**
 * Matches a line break after which a formula can continue. After an empty line, it has to look like math, or be the
 * short end of the text.
 */
const CONTINUES = /\n(?![ \t>]*\n)|[\s>]+(?:[^\n]*(?:[\\=&]|\$\$)|[^\n]{0,30}$)/y;

const MAX_LENGTH = 8000;
const MAX_DEPTH = 20;

/**
 * Finds the end of a formula that begins at `start`. In "$x$", the "x" is between `from` and `to`, and `end` is after
 * the last "$". If the text ends first, `to` and `end` are its end.
 */
function findEnd(text: string, start: number, { begin, parts, isBlock }: Reader) {
  // `isAt` has just matched the opening delimiter.
  const from = begin.lastIndex;
  const openingDelimiter = text.slice(start, from);
  let depth = 0;
  parts.lastIndex = from;
  for (let found = parts.exec(text); found; found = parts.exec(text)) {
    const { index, groups: { end, inner, delimiter, stop, block } = {} } = found;
    if (end && depth === 0) return { from, to: index, end: parts.lastIndex };
    if (index - from > MAX_LENGTH || depth > MAX_DEPTH || stop || delimiter?.startsWith(openingDelimiter))
      return null;
    // In "\boxed{x^{2}}", the first "}" only ends the nested part "{2}".
    if (end || inner) depth += end ? -1 : 1;
    // Only a formula that begins a line, or has white space after a delimiter other than "$$", continues in the next
    // `block`. The "$$" in "Thai food $$" is a price range, and "from \[0, 1)" an interval.
    const isSetApart = () =>
      /^[ \t>]*$/.test(lineBefore(text, start)) ||
      (openingDelimiter !== '$$' && /\s/.test(text.charAt(from)));
    const continues = () => isBlock && isAt(CONTINUES, text, index) && isSetApart();
    if (block && !continues()) return null;
  }
  return { from, to: text.length, end: text.length };
}

type Formula = Omit<MathExpression, 'id'> & {
  /** Whether the text ends before the formula does. */
  isOpen: boolean;
};

function readFormula(text: string, start: number): Formula | null {
  const reader = readers.find(({ begin }) => isAt(begin, text, start));
  const found = reader && findEnd(text, start, reader);
  if (!found) return null;
  const { isBlock = false, inner, prose, proof = LOOKS_LIKE_MATH } = reader;
  // Forms with `inner`, such as "\boxed{…}", are TeX including their delimiters.
  const isTex = inner !== undefined;
  const { from, to, end } = found;
  // Without a closing delimiter, both are the end of the text.
  const isOpen = to === end;
  const tex = text.slice(from, to);
  if (isOpen && !isTex && isProse(tex)) return null;
  if (!isOpen && (TWO_PRICES.test(tex) || (prose?.test(tex) && !proof.test(tex)))) return null;

  const source = text.slice(start, end);
  const written = withoutQuoteMarks(isTex ? source : tex, text, start);
  return { source, expression: (isOpen ? drawablePart(written, source) : written).trim(), isBlock, isOpen };
}

/** Matches commands, and the text in "\text{…}". */
const TEX_WORDS = /\\text\w*\s?\{[^{}]*\}?|\\[a-z]+/gi;
/** Matches the beginning of a price, as in "$5 and", "$5k (or" or "$1,000 × 1.05". */
const AMOUNT = /^\s?\d[\d.,]*(?:\p{L}?\P{L}*[ /(]\p{L}{2}| \||\s?[×≈→–—\n])/u;

function isProse(tex: string) {
  const words = tex.replace(TEX_WORDS, ' ');
  return SENTENCE.test(words) || AMOUNT.test(words) || /\p{Lo}/u.test(words);
}

/** Matches what is between the signs of two prices, as in "$5 a month, or 50$". */
const TWO_PRICES = /^\d[^\\^_]*(?:[\p{L}\p{M}|–—] |\p{Lo})\(?[\d.,]+$/u;

/**
 * Returns the part of an unfinished formula that can be drawn: nothing without a TeX command, or after a plain bracket,
 * which usually begins ordinary text.
 */
const drawablePart = (tex: string, source: string) =>
  COMMAND.test(tex) && !/^[[(]/.test(source) ? tex.replace(/(?:\\[a-z]*|[_^&\s])+$/i, '') : '';

/** Matches the end of a text if its meaning depends on what follows: "US$", or "$n$t", which may become "$n$th". */
const UNDECIDED = /(?:\$+(?:\s|\p{Ll}{1,4})?)?(?:\\[a-z]*(?:\{\w*)?)?$/u;

/** `end` is the beginning of an unfinished formula if the text is still being written, or else the end of the text. */
export function findFormulas(text: string, isStreaming: boolean) {
  const found: (Formula & { start: number })[] = [];
  if (!/[$\\]|\[\s/.test(text)) return { found, end: text.length };

  const decided = isStreaming ? text.replace(UNDECIDED, '') : text;
  nextToken.lastIndex = 0;
  for (let token = nextToken.exec(text); token; token = nextToken.exec(text)) {
    const start = token.index;
    const formula = readFormula(decided, start);
    const isUndecided = formula?.isOpen || start >= decided.length;
    if (isStreaming && isUndecided) return { found, end: start };
    if (!formula?.expression) continue;
    found.push({ ...formula, start });
    nextToken.lastIndex = start + formula.source.length;
  }
  return { found, end: text.length };
}

export function preprocessMath(text: string, isStreaming: boolean) {
  const expressions = new Map<string, MathExpression>();
  const { found, end } = findFormulas(text, isStreaming);
  let processedContent = '';
  let position = 0;
  for (const { start, source, expression, isBlock } of found) {
    const id = idOf(source);
    expressions.set(id, { id, expression, isBlock, source });
    processedContent += `${text.slice(position, start)}%%MATH_${id}%%`;
    position = start + source.length;
  }
  return {
    processedContent: processedContent + text.slice(position, end),
    expressions: [...expressions.values()],
  };
}

/** Replaces placeholders with the sources of their formulas. */
export const withMathSources = (text: string, expressions: ReadonlyMap<string, MathExpression>) =>
  text.replace(mathPlaceholders(), (placeholder, id) => expressions.get(id)?.source ?? placeholder);

export function changeOutsideMath(text: string, change: (rest: string) => string) {
  const { processedContent, expressions } = preprocessMath(text, false);
  return withMathSources(change(processedContent), new Map(expressions.map((one) => [one.id, one])));
}

/** Returns the source of the formula that begins at `start`, or null. `start` mustn't be within code. */
export function mathAt(text: string, start: number): string | null {
  // The second of two dollar signs doesn't begin a formula, unless the first is escaped, as in "\$$x$".
  if (/(?<!\\)\$\$$/.test(text.slice(Math.max(0, start - 2), start + 1))) return null;
  const formula = readFormula(text, start);
  return formula?.expression && !formula.isOpen ? formula.source : null;
}

const withoutQuoteMarks = (source: string, text: string, at: number) =>
  source.includes('\n') && /^[ \t]*>/.test(lineBefore(text, at))
    ? source.replace(/\n[ \t]*(?:>[ \t]?)+/g, '\n')
    : source;

/** The id only depends on the source, so each placeholder always means the same formula. */
function idOf(source: string) {
  let [a, b] = [0x9e3779b9, 0x85ebca6b];
  for (let at = 0; at < source.length; at++) {
    const unit = source.charCodeAt(at);
    a = Math.imul(a ^ unit, 0x9e3779b1);
    b = Math.imul(b ^ unit, 0x5f356495);
  }
  return (a >>> 0).toString(36) + (b >>> 0).toString(36);
}
