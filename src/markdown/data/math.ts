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
const code = new RegExp(
  either(
    /^[ \t>]*(?:(?:[-*+]|\d{1,9}[.)])[ \t]+)?(?<fence>`{3,}|~{3,})[^`\n]*(?:\n(?:[\s\S]*?^[ \t>]*\k<fence>[`~]*[ \t]*$|[\s\S]*)|$)/,
    /(?<!`)(?<ticks>`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S]){0,2000}?[^`]\k<ticks>(?!`)/,
  ),
  'gm',
);

/** Commands in the midst of a sentence, such as "\boxed{42}" and "90\degree". */
const BARE =
  /(?<![\\A-Za-z:/])\\(?:(?:boxed|ce|[dt]?frac|sqrt|text[a-z]{0,2})(?:\{(?:[^{}\n]|\{[^{}\n]*\}){0,200}\}){1,2}|(?:alpha|beta|gamma|delta|epsilon|theta|lambda|mu|pi|rho|sigma|phi|omega|Delta|Sigma|Omega|times|cdot|div|pm|approx|neq|leq|geq|infty|(?:long)?(?:left)?(?:right)?arrow|Rightarrow|degree)(?![A-Za-z]))/g;

/** Two dollar signs, unless they tell how dear a restaurant is: "($$)", "$$ · Thai", "| $$ |". */
const TWO_DOLLARS =
  /(?<![\\$])\$\$(?!\$|\s*[),;·–—]|[ \t]+\|(?:\s|$)|[ \t]+[A-Za-z]{3,} [a-z]{2,}|[ \t]*\n[ \t]*(?:[-*+•]|\d+\.)[ \t]+(?:\*\*|[A-Za-z]{2})|[^$]{0,200}(?:[(·–—]|:[ \t])[ \t]*\$\$)/;

/** Between delimiters that have lines of their own there may be empty ones, if all others look like math. */
const LINES =
  /(?=\$\$|\\\[)(?<=(?:^|\n)[ \t]*)..[ \t]*\n(?:(?=[^\n]*[\\=&]|[ \t]*\n)(?:(?!\$\$|\\\])[^\n])*\n){1,60}/;

/**
 * No expression reaches beyond its paragraph or the next beginning of its own kind. A price is none
 * ("$5 or $10"), and neither is an escaped character.
 */
const math = new RegExp(
  either(
    new RegExp(`${LINES.source}[ \\t]*(?:\\$\\$|\\\\\\])(?=[ \\t]*(?:\\n|$))`),
    new RegExp(TWO_DOLLARS.source + /(?:(?!\$\$|\n[ \t]*\n)[\s\S]){1,8000}?\$\$(?!\$)/.source),
    /\\\[(?:(?!\\\[|\n[ \t]*\n)(?:\\[\s\S]|[^\\])){1,8000}?\\\]/,
    /\\\((?:(?!\\\(|\n[ \t]*\n)(?:\\[\s\S]|[^\\])){1,8000}?\\\)/,
    // Where somebody has escaped the backslashes.
    /\\\\\((?:(?!\\\\\(|\n[ \t]*\n)[\s\S]){1,2000}?\\\\\)|\\\\\[(?:(?!\n[ \t]*\n)[\s\S]){1,2000}?\\\\\]/,
    /\\begin\{(?!itemize|enumerate)(\w+\*?)\}(?:(?!\\begin\{\1|\n[ \t]*\n)[\s\S]){1,8000}?\\end\{\1\}/,
    // In lines of its own, as matrices are, between single dollar signs.
    /\$(?![\s\d$])[^$\n]{0,80}\\begin\{(?:(?!\n[ \t]*\n)[^$]){1,2000}\\end\{\w+\*?\}[^$\n]{0,80}(?<!\s)\$(?![\w$])/,
    /(?<![^\n])\[[ \t]*\n(?=[^\n]*\\[a-z])(?:(?!\n[ \t]*\n|\n[ \t]*\])[\s\S]){1,2000}?\n[ \t]*\](?![^\n])/,
    /(?<![^\n])\[ (?!\]|[A-Za-z]{3,}:? [A-Za-z])(?=[^\n]*\\[a-z])[^\n]{1,1000} \](?![^\n])/,
    /\( (?![A-Z]:)(?=[^()\n]*\\[a-z]{2})[^()\n]{1,300} \)/,
    /(?<![^\n])\$[ \t]*\n(?:(?!\n[ \t]*\n)[^$]){1,2000}\n[ \t]*\$(?![^\n])/,
    // "$ \frac{a}{b} $", "$ a + b $" and "$ E = mc^2 $", but no "$ 5 or $ 10" and no "5 $ a 10 $".
    /(?<![\w$\\]|\d\s)\$ (?:[-\d.,]+|(?=[^$\n]*\\[A-Za-z])[^$\n]{1,300}|(?=[^$\n]*[=^]|(?:(?![A-Za-z]{2})[^$\n])*\$)(?=[^$\n]*[A-Za-z])(?!\d\S* [a-z]\b)(?:(?![A-Za-z]{3})[^$\\\n]){0,60}[\w)'!]) \$(?! ?\d|[\w$])/,
    // Within a word: "H$_2$O", "3$\times$3". One way to read "$______", or a long line to fill in would take forever.
    /\$(?:(?:[_^](?:\{[^{}$\n]*\}|\\?\w+(?![^\W_]|_\w)|[-+*']))+|\\[A-Za-z,;%](?:[^$\n]{0,80}[^$\s\\])?)\$(?!\$)/,
    // "the $n$th", and "$\text{if $x$}$", but no "5$, 10$". A `\text` without a dollar sign is read like all else.
    /\$(?![\s$]|[,;:)/](?!\$)|[.!?]\s|(?<=\d\$)[-–+(])(?:\\text\{(?:\\[^{}\n]|[^{}$\\\n])*\$[^{}\n]*\}|\\[^\n]|[^\\$\n])*?(?<!\s)\$(?!(?!(?:th|st|nd|rd|s|i?[eè]me)\b)[\w${])/,
    /\\[\s\S]/,
  ),
  'g',
);

const delimiters = [
  { open: '$$', close: '$$', isBlock: true },
  { open: '\\[', close: '\\]', isBlock: true },
  { open: '\\(', close: '\\)', isBlock: false },
  { open: '\\begin{', close: '', isBlock: true },
  { open: '$', close: '$', isBlock: false },
  // What is left of "\\[" and "\\(" where somebody took the backslash for an escape.
  { open: '[', close: ']', isBlock: true },
  { open: '(', close: ')', isBlock: false },
];

const bare = { open: '', close: '', isBlock: false };

/** "Dear \\[Your Name\\], see \\[1\\]": brackets of the text, which are no links. */
const WORDS_IN_BRACKETS = /^\\\[(?:\d+|(?=.*\p{L}{3})[\p{L}\p{N}\s'’.,&/-]+)\\\]$/u;

/** "$5 a month (or 50$" and "$40 (R$": the second sign belongs to a price of its own. */
const TWO_PRICES =
  /^\$\d(?=.*(?:\p{L}{2}|\*\*|[(,;/~≈] ?[A-Z]{1,3}\$$))[^\\^_{}=+<>|\n]*(?:\d|[\s(,;/~≈][A-Z]{1,3})\$$/u;

/** An expression without its end. A bracket alone in its line may begin one. What follows a single dollar must look like math, not like a price or a name. */
const unfinished = new RegExp(
  either(
    /(?<![^\n])\$[ \t]*\n/,
    /(?<![^\n])\[[ \t]*(?:\n(?!\s*[[{"'\d])|$)/,
    /(?<![^\n])\[ (?!\]|[^\n]*[A-Za-z]{3} [A-Za-z])[^\n]*$/,
    // But no "$ 5 or", and no words in Hindi.
    /(?<![\w$\\]|\d\s)\$ (?!\d[\d.,]* [^-+*/=<>^\\$])(?:(?![A-Za-z]{3})[^$\\\n\u0400-\u1fff\u2e80-\uffff]){0,60}(?:\\[^$\n]{0,300})?$/,
    /\( (?![A-Z]:)[^()\n]{0,300}\\[a-z][^()\n]{0,300}$/,
    /(?<!\\)\\{1,2}\[(?![^\n]{0,200}\\\])/,
    /(?<!\\)\\{1,2}\(/,
    TWO_DOLLARS,
    /(?<!\\)(?:(?:\$(?![\s\d$])[^$\n]{0,80})?\\begin\{(?!(?:itemize|enumerate)\})|\$$|\\{1,2}[a-z]{0,5}$|\\end\{[a-z]*$)/,
    /(?<!\\)\$(?!\s)(?:\\\$|[^\n$]){0,30}\\[a-z](?:\\\$|[^\n$]){0,60}$/,
    // "$2x + 3", "$[0, 1]" and "$f: X". "$5" waits for one more sign, and "$5k a" for the next word.
    /(?<![\\$])\$(?:\d[\d.,]{0,12}(?:[ \t]?(?:$|[+*/=<>^\\-])|[a-z(_])|[[(]|[a-z](?![a-z]))(?:(?![a-z]{2})[^\n$]){0,60}$/i,
    /(?<![\\$])\$(?![\s\d$])(?:\S*\s?|(?:(?!%%M)[^\n$]){0,30}[-+*/<>=\\^_{}](?:(?!%%M)[^\n$]){0,30})$/,
    // Until two words in a row tell that it's a sentence.
    /(?<!\\)\$(?:(?![\s\d$])(?=[^\n$]{1,30}[=\\^_])|(?=\d[\d.,]{0,12}(?:[ \t]?[+*/=<>^\\-]|[a-z(_])[^\n$]{0,60}[\\^_]))(?:\\text[a-z]{0,2}\{[^{}$\n]*(?:\}|$)|\\\$|(?!\\text[a-z]{0,2}\{|\\\$|%%M|[a-zA-Z]{2} [a-zA-Z]{3})[^\n$]){1,400}$/,
  ),
);

/** In "$5–$", "$HOME/bin:$" or "$$ = dear, $$" the last signs begin something. */
const PRICE_TO_COME = /(?<=[-–—/:"(,·;|→=+] ?)\$+$/;

/**
 * Takes the math out of a text, so that nothing in it is read as markdown. While the text is still
 * growing, an expression that hasn't ended is held back.
 */
export function preprocessMath(text: string, isStreaming: boolean) {
  const expressions = new Map<string, MathExpression>();
  if (!/[$\\]|\[\n/.test(text)) return { processedContent: text, expressions: [] };

  if (isStreaming) text = text.replace(PRICE_TO_COME, '');
  const take = (prose: string, pattern = math) =>
    prose.replace(pattern, (source, ...details) => {
      const expression = readExpression(
        withoutQuoteMarks(source, prose, Number(details.at(-2))),
        pattern === BARE ? bare : undefined,
      );
      if (!expression) return source;
      expressions.set(expression.id, expression);
      return `%%MATH_${expression.id}%%`;
    });

  let processedContent = '';
  let read = 0;
  for (const { 0: stretch, index } of text.matchAll(code)) {
    processedContent += take(take(text.slice(read, index)), BARE) + stretch;
    read = index + stretch.length;
  }
  const rest = take(text.slice(read));
  const ended = isStreaming ? withoutUnfinished(rest) : endBrokenOff(rest);
  processedContent += take(isStreaming || ended === rest ? ended : take(ended), BARE);
  return { processedContent, expressions: [...expressions.values()] };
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

const mathHere = new RegExp(math.source, 'y');

/** As it is written, the expression that begins at this place in a text without code. */
export function mathAt(text: string, start: number): string | null {
  mathHere.lastIndex = start;
  const [source = ''] = mathHere.exec(text) ?? [];
  return readExpression(source) && source;
}

function readExpression(source: string, known?: (typeof delimiters)[number]): MathExpression | null {
  const tex = /^\\\\[[(]/.test(source) ? source.replaceAll('\\\\', '\\') : source;
  if (WORDS_IN_BRACKETS.test(tex) || TWO_PRICES.test(tex)) return null;
  const kind = known ?? delimiters.find(({ open }) => tex.startsWith(open));
  if (!kind) return null;
  const isWhole = kind.close === '';
  const expression = isWhole ? tex : tex.slice(kind.open.length, -kind.close.length).trim();
  return expression ? { id: idOf(source), expression, isBlock: kind.isBlock, source } : null;
}

/** What it holds looks like a formula, and not like the sentence behind a price or a forgotten dollar sign. */
const BROKEN_OFF =
  /(?<!\\)(\$\$|\\\[|\\\(|\$(?![\s\d$]))(?=[^$]*\\[a-z])((?:(?!\n[ \t]*\n|[a-z]{2} [a-z]{2})[^$])+)$/i;
const LONGEST_BROKEN_OFF = 2000;
const CLOSING: Record<string, string> = { '\\[': '\\]', '\\(': '\\)' };

/** Of a reply that ended in the midst of a formula, as when it was stopped, that formula is drawn as far as it came. */
function endBrokenOff(prose: string) {
  const start = Math.max(prose.lastIndexOf('\n\n'), prose.length - LONGEST_BROKEN_OFF, 0);
  const ended = prose.slice(start).replace(BROKEN_OFF, (source, open: string, tex: string) => {
    const begun = tex.replace(/(?:\\[a-z]*|[_^&\s])+$/i, '');
    return begun ? open + begun + (CLOSING[open] ?? open) : source;
  });
  return prose.slice(0, start) + ended;
}

/** Of a formula that goes over several lines of a quotation. */
function withoutQuoteMarks(source: string, prose: string, at: number) {
  if (!source.includes('\n')) return source;
  const isQuoted = /^[ \t]*>/.test(prose.slice(prose.lastIndexOf('\n', at) + 1, at + 1));
  return isQuoted ? source.replace(/\n[ \t]*(?:>[ \t]?)+/g, '\n') : source;
}

/** The last line may still become anything while it's short. */
const growingLines = new RegExp(`${LINES.source}(?:[^\\n]{0,30}|[^\\n]*[\\\\=&][^\\n]*)$`);

function withoutUnfinished(prose: string) {
  const lines = Math.max(0, prose.length - LONGEST_BROKEN_OFF);
  const open = prose.slice(lines).search(growingLines);
  if (open >= 0) return prose.slice(0, lines + open);
  const paragraph = prose.lastIndexOf('\n\n') + 1;
  const beginning = prose.slice(paragraph).search(unfinished);
  return beginning < 0 ? prose : prose.slice(0, paragraph + beginning);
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
