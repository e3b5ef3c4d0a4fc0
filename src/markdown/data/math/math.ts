import { COMMAND, formulaForms, LOOKS_LIKE_MATH, SENTENCE } from './formulaForms';

export type MathExpression = {
  id: string;
  /** As TeX, without its delimiters. */
  expression: string;
  /** Set apart from the text, on a line of its own. */
  isBlock: boolean;
  /** As written in the text. */
  source: string;
};

/** Stands for an expression in a text; its one group is the expression's id. */
export const mathPlaceholders = () => /%%MATH_([^%]+)%%/g;

/** About how many things an expression draws, which is what drawing it costs. */
export const countSymbols = (tex: string) => tex.replace(/\\[a-z]+/gi, '.').replace(/[\s{}^_]/g, '').length;

const either = (...patterns: RegExp[]) => patterns.map(({ source }) => source).join('|');

/** In code nothing is math. */
const CODE = either(
  /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)?(?<fence>`{3,}|~{3,})[^`\n]*(?:\n(?:[\s\S]*?^[ \t>]*\k<fence>[`~]*[ \t]*$|[\s\S]*)|$)/,
  /(?<!`)(?<ticks>`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\k<ticks>(?!`)/,
);
const ESCAPED = /\\[\s\S]?/;
const nextSign = new RegExp(
  `${CODE}|${either(...formulaForms.map(({ begin }) => begin), /\$+/, ESCAPED)}`,
  'gmu',
);

/** The one with which a formula began begins another: then it has no end. */
const SIGN = /\$+|\\[[(]|(?<=\n)\[(?!\S)|\((?= )/;
/** Code, bold text and links stand in no formula. */
const NO_MATH = /`|(?<![{^])\*\*|\]\(\w+:/;
/** Here another paragraph, item or row of a table begins. */
const NEXT_BLOCK = /\n(?=[ \t>]*(?:\n|(?:[-*+•]|\d{1,9}[.)]) |\|))/;

const readers = formulaForms.map(({ begin, end, ...form }) => {
  const parts = [
    `(?<end>${end.source})`,
    // It may hold formulas of its own: "\text{if $x$}".
    /\\text\w*\{[^{}]*(?:\}|$)/.source,
    `(?<inner>${form.inner?.source ?? '(?!)'})|(?<sign>${SIGN.source})`,
    `(?<stop>${NO_MATH.source})|(?<block>${NEXT_BLOCK.source})`,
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

/** Below an empty line a formula goes on if that looks like one. The last line may still become anything. */
const GOES_ON = /\n(?![ \t>]*\n)|[\s>]+(?:[^\n]*(?:[\\=&]|\$\$)|[^\n]{0,30}$)/y;

const LONGEST = 8000;
const DEEPEST = 20;

/** Where the sign stands that ends a formula. It has no length if the text has ended before. */
function findEnd(text: string, start: number, { begin, parts, isBlock }: Reader) {
  const from = begin.lastIndex;
  const first = text.slice(start, from);
  let depth = 0;
  parts.lastIndex = from;
  for (let found = parts.exec(text); found; found = parts.exec(text)) {
    const { index, groups: { end, inner, sign, stop, block } = {} } = found;
    if (end && depth === 0) return { from, to: index, end: parts.lastIndex };
    if (index - from > LONGEST || depth > DEEPEST || stop || sign?.startsWith(first)) return null;
    if (end || inner) depth += end ? -1 : 1;
    // It may in "So: \[ x", but neither in "Lupa $$" nor in "from \[0, 1)".
    const isSetApart = () =>
      /^[ \t>]*$/.test(lineBefore(text, start)) || (first !== '$$' && /\s/.test(text.charAt(from)));
    const goesOn = () => isBlock && isAt(GOES_ON, text, index) && isSetApart();
    if (block && !goesOn()) return null;
  }
  return { from, to: text.length, end: text.length };
}

type Formula = Omit<MathExpression, 'id'> & {
  /** Its end is still to come, or never came: then it's drawn as far as it goes. */
  isOpen: boolean;
};

/** The formula that begins at this place. */
function readFormula(text: string, start: number): Formula | null {
  const reader = readers.find(({ begin }) => isAt(begin, text, start));
  const found = reader && findEnd(text, start, reader);
  if (!found) return null;
  const { isBlock = false, inner: isTex, words, proof = LOOKS_LIKE_MATH } = reader;
  const { from, to, end } = found;
  const isOpen = to === end;
  const tex = text.slice(from, to);
  if (isOpen && !isTex && isProse(tex)) return null;
  if (!isOpen && (TWO_PRICES.test(tex) || (words?.test(tex) && !proof.test(tex)))) return null;

  const source = text.slice(start, end);
  const written = withoutQuoteMarks(isTex ? source : tex, text, start);
  return { source, expression: (isOpen ? begunIn(written, source) : written).trim(), isBlock, isOpen };
}

/** Commands, and the words that "\text" holds. */
const TEX_WORDS = /\\text\w*\s?\{[^{}]*\}?|\\[a-z]+/gi;
/** "$5 and", "$5k (or", "$10 |", "$1,000 × 1.05". */
const AMOUNT = /^\s?\d[\d.,]*(?:\p{L}?\P{L}*[ /(]\p{L}{2}| \||\s?[×≈→–—\n])/u;

/** What this begins will be no formula. */
function isProse(tex: string) {
  const said = tex.replace(TEX_WORDS, ' ');
  return SENTENCE.test(said) || AMOUNT.test(said) || /\p{Lo}/u.test(said);
}

/** "$5 a month, or 50$". */
const TWO_PRICES = /^\d[^\\^_]*(?:[\p{L}\p{M}|–—] |\p{Lo})\(?[\d.,]+$/u;

/** What there is of a formula in which a reply broke off. A lone bracket is just that. */
const begunIn = (tex: string, source: string) =>
  COMMAND.test(tex) && !/^[[(]/.test(source) ? tex.replace(/(?:\\[a-z]*|[_^&\s])+$/i, '') : '';

/** What these signs mean hangs on the next: "US$" and "$n$t". */
const UNDECIDED = /(?:\$+(?:\s|\p{Ll}{1,4})?)?(?:\\[a-z]*(?:\{\w*)?)?$/u;

/** The formulas of a text, and where one begins, in a text that is still growing, whose end hasn't come. */
export function findFormulas(text: string, isGrowing: boolean) {
  const found: (Formula & { start: number })[] = [];
  if (!/[$\\]|\[\s/.test(text)) return { found, end: text.length };

  const decided = isGrowing ? text.replace(UNDECIDED, '') : text;
  nextSign.lastIndex = 0;
  for (let sign = nextSign.exec(text); sign; sign = nextSign.exec(text)) {
    const start = sign.index;
    const formula = readFormula(decided, start);
    if (isGrowing && (formula?.isOpen || start >= decided.length)) return { found, end: start };
    if (!formula?.expression) continue;
    found.push({ ...formula, start });
    nextSign.lastIndex = start + formula.source.length;
  }
  return { found, end: text.length };
}

/** Takes the math out of a text, so that nothing in it is read as markdown. */
export function preprocessMath(text: string, isStreaming: boolean) {
  const expressions = new Map<string, MathExpression>();
  const { found, end } = findFormulas(text, isStreaming);
  let processedContent = '';
  let read = 0;
  for (const { start, source, expression, isBlock } of found) {
    const id = idOf(source);
    expressions.set(id, { id, expression, isBlock, source });
    processedContent += `${text.slice(read, start)}%%MATH_${id}%%`;
    read = start + source.length;
  }
  return {
    processedContent: processedContent + text.slice(read, end),
    expressions: [...expressions.values()],
  };
}

/** The text with everything changed but its math, which stays as it was written. */
export function sparingMath(text: string, change: (rest: string) => string) {
  const { processedContent, expressions } = preprocessMath(text, false);
  const sources = new Map(expressions.map(({ id, source }) => [id, source]));
  return change(processedContent).replace(
    mathPlaceholders(),
    (placeholder, id) => sources.get(id) ?? placeholder,
  );
}

/** As it is written, the expression that begins at this place in a text without code. */
export function mathAt(text: string, start: number): string | null {
  // The second sign of two begins nothing, but "\$$x$" is a price.
  if (/(?<!\\)\$\$$/.test(text.slice(Math.max(0, start - 2), start + 1))) return null;
  const formula = readFormula(text, start);
  return formula?.expression && !formula.isOpen ? formula.source : null;
}

/** Of a formula that goes over several lines of a quotation. */
const withoutQuoteMarks = (source: string, text: string, at: number) =>
  source.includes('\n') && /^[ \t]*>/.test(lineBefore(text, at))
    ? source.replace(/\n[ \t]*(?:>[ \t]?)+/g, '\n')
    : source;

/** The same for the same source, so that a text with placeholders never means something else later on. */
function idOf(source: string) {
  let [a, b] = [0x9e3779b9, 0x85ebca6b];
  for (let at = 0; at < source.length; at++) {
    const unit = source.charCodeAt(at);
    a = Math.imul(a ^ unit, 0x9e3779b1);
    b = Math.imul(b ^ unit, 0x5f356495);
  }
  return (a >>> 0).toString(36) + (b >>> 0).toString(36);
}
