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

const either = (...forms: RegExp[]) => forms.map(({ source }) => source).join('|');

/** In code nothing is math. */
const CODE = either(
  /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)?(?<fence>`{3,}|~{3,})[^`\n]*(?:\n(?:[\s\S]*?^[ \t>]*\k<fence>[`~]*[ \t]*$|[\s\S]*)|$)/,
  /(?<!`)(?<ticks>`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\k<ticks>(?!`)/,
);

/** What may begin or end a formula. An escaped character does neither. */
const SIGN = either(
  // Words in a formula may hold others: "\text{if $x$}".
  /\\text\w*\{[^{}]*\}/,
  /\\(?:begin|end)\{\w+\*?\}|\\[\s\S]?|\$+/,
  // What is left of "\[" and "\(" where somebody took the backslash for an escape.
  /(?<![^\n])\[(?=\s)|(?<=\s)\](?![^\n])|\((?= )|(?<= )\)/,
);
const nextSign = new RegExp(`${CODE}|${SIGN}`, 'gm');
const signHere = new RegExp(SIGN, 'y');
/** Code, bold text and links stand in no formula. */
const NO_MATH = /`|(?<![\w{^])\*\*|\*\*(?![\w}])|\]\(\w+:/.source;
const nextWithin = new RegExp(`${SIGN}|(?<end>${NO_MATH})|\\n(?:[ \\t]*\\n\\s*)?`, 'g');

const LOOKS_LIKE_MATH = /[\\=^_]| \+ /;
const COMMAND = /\\[a-z]{2}/;

type Form = {
  end: string;
  isBlock?: boolean;
  /** What makes a formula of it in any case. */
  proof?: RegExp;
  /** Without that, this tells that the signs stand for themselves. */
  text?: RegExp;
};

const forms: Partial<Record<string, Form>> = {
  // "$5 or 10$", "a $ is a sign and $ another", "$HOME is yours (not $)".
  $: { end: '$', text: /^\d.*(?:\p{L}{2}|\p{Lo}).*\d$|^ .*\p{L}{2}|\p{L}{2} \p{L}{2}/u },
  // "$$ Pizza … $$" tells how dear two restaurants are.
  $$: { end: '$$', isBlock: true, text: /\s\p{Lu}\p{Ll}|\p{Ll}{4}|\p{Lo}{2}|^[^\p{L}\d]*$/u },
  // "Dear \[Your Name\], see \[1\]".
  '\\[': { end: '\\]', isBlock: true, text: /^\d+$|\p{L}{3}/u },
  '\\(': { end: '\\)' },
  '[': { end: ']', isBlock: true, proof: COMMAND, text: /^/ },
  '(': { end: ')', proof: COMMAND, text: /^/ },
};

/** An environment ends with its own name. The lists of TeX are no formulas. */
const formOf = (first: string): Form | undefined =>
  /^\\begin\{(?!itemize|enumerate)/.test(first)
    ? { end: first.replace('begin', 'end'), isBlock: true }
    : forms[first];

/** Most of the signs that begin no formula belong to an amount. */
const NO_BEGINNING = new RegExp(
  either(
    // "5$", "US$", "f\(x\)": right behind a letter or a digit. But "H$_2$O" goes on with a formula.
    /(?<=\w)(?:\$(?![\\^_$])|\\[[(](?![\\^_]|\w+ ?\\[a-z]))/,
    // "5 $ or", "5 $, then", "5 $/h".
    /(?<=\d )\$(?=\s)|\$(?=[,;:)/]|[.!?]\s)/,
  ),
  'y',
);

/** "$20 or R$ 108", "$ 5 = $ 5": the second sign belongs to the number behind it. */
const MONEY_AT_END = /(?<=[\s(,;/~≈|*][A-Z]{1,3}|\s)\$(?= ?\d)/y;

/** No letter and no digit stands behind the last sign, but the end of a word may: "the $n$th". */
const LAST_DOLLAR = /\$(?!(?!(?:th|st|nd|rd|s|i?[eè]me)\b)[\w{])/y;

function isAt(pattern: RegExp, text: string, at: number) {
  pattern.lastIndex = at;
  return pattern.test(text);
}

/** A dollar sign ends what another began if there are blanks beside both, or beside none. */
function endsAt(text: string, from: number, at: number) {
  const [first = '', last = ''] = [text[from], text[at - 1]];
  if (at === from || /\s/.test(first) !== /\s/.test(last) || isAt(MONEY_AT_END, text, at)) return false;
  return /[\\^_]/.test(first) || isAt(LAST_DOLLAR, text, at);
}

/** Between the lines of a formula there may be empty ones. The last line may still become anything while it's short. */
const NEXT_LINE = /[^\n]*[\\=&$]|[^\n]{0,30}$/y;

/** Between single dollar signs: a matrix, or lines of its own. */
const WITH_LINES = /^(?:\n|$)|\\begin/;

const LONGEST = 8000;

/** Where the sign stands that ends a formula: null if there's none, the text's length if it may still come. */
function findEnd(text: string, from: number, first: string, { end, isBlock }: Form) {
  nextWithin.lastIndex = from;
  for (let found = nextWithin.exec(text); found; found = nextWithin.exec(text)) {
    const { 0: sign, index, groups } = found;
    if (sign === end) return end !== '$' || endsAt(text, from, index) ? index : null;
    const isLineEnd = sign === '\n' && end === '$' && !WITH_LINES.test(text.slice(from, index));
    const isParagraphEnd = /^\n./s.test(sign) && !(isBlock && isAt(NEXT_LINE, text, index + sign.length));
    if (sign === first || groups?.end || isLineEnd || isParagraphEnd || index - from > LONGEST) return null;
  }
  return text.length;
}

type Formula = Omit<MathExpression, 'id'> & {
  /** Its end is still to come, or never came: then it's drawn as far as it goes. */
  isOpen?: boolean;
};

/** The formula that begins with this sign. */
function readFormula(text: string, start: number, first: string): Formula | null {
  const form = formOf(first);
  if (!form || isAt(NO_BEGINNING, text, start)) return null;
  const from = start + first.length;
  const at = findEnd(text, from, first, form);
  if (at === null) return null;

  const { end, isBlock = false, proof = LOOKS_LIKE_MATH, text: words } = form;
  const tex = text.slice(from, at);
  const source = text.slice(start, at + end.length);
  if (at === text.length)
    return mayBecomeMath(tex, first) ? { source, expression: begunIn(tex), isBlock, isOpen: true } : null;
  if (words?.test(tex) && !proof.test(tex)) return null;
  const whole = end.startsWith('\\end') ? source : tex;
  return { source, expression: withoutQuoteMarks(whole, text, start).trim(), isBlock };
}

const TEXT_COMMANDS = /\\(?:text|mathrm|mbox|operatorname)\w*\*? ?(?:\{[^{}]*(?:\}|$)|$)|\\[a-z]+/gi;
const SENTENCE = /[\p{L}\p{M}]{2} [\p{L}\p{M}]{2}/u;
/** "$5 and", "$5k (or", "$10 |", "$1,000 × 1.05". */
const AMOUNT = /^ ?\d[\d.,]*(?:\p{L}?\P{L}*[ /(]\p{L}{2}| \|| ?[×≈→–—\n])/u;
/** A bracket alone in its line, but no list of numbers or texts. */
const SHORT_LINE = /^\s*(?:[^\s"'{[\d][^"'{]{0,30})?$/;

function mayBecomeMath(tex: string, first: string) {
  if (/^[[(]/.test(first) && !COMMAND.test(tex)) return first === '[' && SHORT_LINE.test(tex);
  return (
    /^\\begin/.test(first) ||
    /^[ \t]*\n/.test(tex) ||
    !(SENTENCE.test(tex.replace(TEXT_COMMANDS, ' ')) || AMOUNT.test(tex))
  );
}

const begunIn = (tex: string) => (COMMAND.test(tex) ? tex.replace(/(?:\\[a-z]*|[_^&\s])+$/i, '').trim() : '');

/** Commands in the midst of a sentence, such as "\boxed{42}" and "90\degree". */
const BARE =
  /(?<![\\A-Za-z:/])\\(?:(?:boxed|ce|[dt]?frac|sqrt|text[a-z]{0,2})(?:\{(?:[^{}\n]|\{[^{}\n]*\}){0,200}\}){1,2}|(?:alpha|beta|gamma|delta|epsilon|theta|lambda|mu|pi|rho|sigma|phi|omega|Delta|Sigma|Omega|times|cdot|div|pm|approx|neq|leq|geq|infty|(?:long)?(?:left)?(?:right)?arrow|Rightarrow|degree)(?![A-Za-z]))/y;

function readCommand(text: string, start: number): Formula | null {
  if (!isAt(BARE, text, start)) return null;
  const source = text.slice(start, BARE.lastIndex);
  return { source, expression: source, isBlock: false };
}

/** The beginning of a command. */
const HALF_COMMAND = /\\{1,2}[a-z]{0,5}(?:\{\w*)?$/y;

/**
 * Takes the math out of a text, so that nothing in it is read as markdown. While the text is still
 * growing, an expression that hasn't ended is held back.
 */
export function preprocessMath(text: string, isStreaming: boolean) {
  const expressions = new Map<string, MathExpression>();
  if (!/[$\\]|\[\n/.test(text)) return { processedContent: text, expressions: [] };

  // In "$5–$" and "$5 = R$" the last sign begins something.
  const known = isStreaming ? text.replace(/(?<=[-–—/:"(,·;|→=+] ?|[\s(][A-Z]{1,3})\$+$/, '') : text;
  let processedContent = '';
  let read = 0;
  nextSign.lastIndex = 0;
  for (let found = nextSign.exec(text); found; found = nextSign.exec(text)) {
    const { 0: sign, index } = found;
    const formula = readFormula(known, index, sign) ?? readCommand(text, index);
    if (isStreaming && (formula?.isOpen || isAt(HALF_COMMAND, text, index))) {
      text = text.slice(0, index);
      break;
    }
    if (!formula?.expression) continue;
    const { source, expression, isBlock } = formula;
    const id = idOf(source);
    expressions.set(id, { id, expression, isBlock, source });
    processedContent += `${text.slice(read, index)}%%MATH_${id}%%`;
    read = index + source.length;
    nextSign.lastIndex = read;
  }
  return { processedContent: processedContent + text.slice(read), expressions: [...expressions.values()] };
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
  if (!isAt(signHere, text, start)) return null;
  const formula = readFormula(text, start, text.slice(start, signHere.lastIndex));
  return formula && !formula.isOpen ? formula.source : null;
}

/** Of a formula that goes over several lines of a quotation. */
function withoutQuoteMarks(source: string, prose: string, at: number) {
  if (!source.includes('\n')) return source;
  const isQuoted = /^[ \t]*>/.test(prose.slice(prose.lastIndexOf('\n', at) + 1, at + 1));
  return isQuoted ? source.replace(/\n[ \t]*(?:>[ \t]?)+/g, '\n') : source;
}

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
