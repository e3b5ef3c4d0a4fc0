import type { LiteElement } from 'mathjax-full/js/adaptors/lite/Element.js';
import { liteAdaptor } from 'mathjax-full/js/adaptors/liteAdaptor.js';
import type { MmlNode } from 'mathjax-full/js/core/MmlTree/MmlNode.js';
import { HTMLDocument } from 'mathjax-full/js/handlers/html/HTMLDocument.js';
import { TeX } from 'mathjax-full/js/input/tex.js';
import 'mathjax-full/js/input/tex/ams/AmsConfiguration.js';
import 'mathjax-full/js/input/tex/base/BaseConfiguration.js';
import 'mathjax-full/js/input/tex/boldsymbol/BoldsymbolConfiguration.js';
import 'mathjax-full/js/input/tex/braket/BraketConfiguration.js';
import 'mathjax-full/js/input/tex/cancel/CancelConfiguration.js';
import 'mathjax-full/js/input/tex/color/ColorConfiguration.js';
import 'mathjax-full/js/input/tex/configmacros/ConfigMacrosConfiguration.js';
import 'mathjax-full/js/input/tex/enclose/EncloseConfiguration.js';
import 'mathjax-full/js/input/tex/mathtools/MathtoolsConfiguration.js';
import 'mathjax-full/js/input/tex/mhchem/MhchemConfiguration.js';
import 'mathjax-full/js/input/tex/noundefined/NoUndefinedConfiguration.js';
import 'mathjax-full/js/input/tex/textmacros/TextMacrosConfiguration.js';
import { completeFormula } from './completeFormula';
import { joinShapes } from './joinShapes';
import { countSymbols } from './math';
import { mathMacros } from './mathMacros';
import { leaveToDevice, measureWords, nodesOf, SvgWithWords } from './mathWords';

/* Large: whoever needs it loads it with `import()`. */

/** A drawn expression. Its sizes are in ems. */
export type DrawnMath = {
  svg: string;
  width: number;
  /** Above the line on which text stands. */
  height: number;
  /** Below that line. */
  depth: number;
};

const packages = [
  'base',
  'ams',
  'boldsymbol',
  'braket',
  'cancel',
  'color',
  'configmacros',
  'enclose',
  'mathtools',
  'mhchem',
  'noundefined',
  'textmacros',
  'words',
];

/** What one reply defines would hold for the next. */
const DEFINITION = /\\(?:DeclarePaired|DeclareMathtools|(?:re)?newtagform|usetagform|mathtoolsset)/;

const adaptor = liteAdaptor();
measureWords(adaptor);
const tex = new TeX<unknown, unknown, unknown>({
  packages,
  macros: mathMacros,
  // An unknown command shows as it is written, within the formula.
  noundefined: { color: 'currentColor' },
  textmacros: { packages: ['text-base', 'text-signs'] },
  formatError: (_: unknown, error: Error) => {
    throw error;
  },
});
const output = new SvgWithWords({ fontCache: 'none' });
tex.postFilters.add(({ data: { root } }: { data: { root: MmlNode } }) => {
  leaveToDevice(root, output);
  putNumbersBeside(root);
}, 50);
const page = new HTMLDocument(adaptor.parse('', 'text/html'), adaptor, { InputJax: tex, OutputJax: output });

/** The number of an equation, "\tag{1}", would stand at the edge of a page. Here it gets a column of its own. */
function putNumbersBeside(root: MmlNode) {
  for (const numbered of nodesOf(root).filter((node) => node.isKind('mlabeledtr'))) {
    const [number, ...cells] = numbered.childNodes;
    const table = numbered.parent;
    if (!table || !number) continue;
    const row = root.factory.create('mtr');
    table.replaceChild(row, numbered);
    row.setChildren([...cells, number]);
    const spaces = String(table.attributes.getExplicit('columnspacing') ?? '1em').split(' ');
    const between = cells.slice(1).map((_, index) => spaces[index % spaces.length]);
    table.attributes.set('columnspacing', [...between, '2em'].join(' '));
  }
}

/** What a page's style sheet would say of the lines in a table. */
const lineStyles: Record<string, string> = {
  solid: '',
  dashed: ' stroke-dasharray="140"',
  dotted: ' stroke-dasharray="0,140" stroke-linecap="round"',
};
const withLines = (svg: string) =>
  svg.replace(
    /(<(?:line|rect) data-(?:line|frame)="\w+") class="mjx-(\w+)"/g,
    (_, tag, kind) => `${tag} fill="none" stroke-width="70"${lineStyles[kind] ?? ''}`,
  );

/** With this, texts in the device's font are as large as the formula's own. */
const EX = 16 * output.font.params.x_height;

const MOST_SYMBOLS = 1500;
const MOST_CELLS = 1000;

/** In ems. A few characters can ask for any size. */
const LARGEST_SIDE = 500;

function asksForTooMuch(expression: string) {
  // Each of these draws its argument twice, which may hold the next.
  const doublings = expression.split('\\sideset').length - 1;
  if (countSymbols(expression) * 2 ** doublings > MOST_SYMBOLS) return true;
  // A number names the columns of these.
  if (/align(?:ed)?at\*?\}\s*\{\s*\d{3}/.test(expression)) return true;
  // Short rows are filled up.
  const rows = expression.split(/\\\\|\\cr|\\newline/);
  return rows.some((row) => row.split('&').length * rows.length > MOST_CELLS);
}

const MOST_KEPT = 300;
/** The last that were drawn: a text has the same "x" in every line, and is drawn again by who scrolls back. */
const kept = new Map<string, DrawnMath | null>();

/** Null when it is no proper TeX, or too large to be drawn. */
export function drawMath(expression: string, isBlock: boolean): DrawnMath | null {
  const key = `${isBlock} ${expression}`;
  const known = kept.get(key);
  const drawn = known === undefined ? drawAnew(expression, isBlock) : known;
  kept.delete(key);
  kept.set(key, drawn);
  const [oldest = ''] = kept.keys();
  if (kept.size > MOST_KEPT) kept.delete(oldest);
  return drawn;
}

/** Outside of an environment MathJax ignores the ends of lines. */
function withItsLines(tex: string) {
  let outside = tex.replace(/\\begin\{(\w+\*?)\}[\s\S]*?\\end\{\1\}/g, '');
  for (let depth = 0; depth < 9 && outside.includes('{'); depth++)
    outside = outside.replace(/\{[^{}]*\}/g, '');
  const isInLines =
    /\\\\\s*\S|(?<!\\)&/.test(outside) && !/\\(?:begin|end|left|right)(?![a-z])/.test(outside);
  const kind = outside.includes('&') ? 'aligned' : 'gathered';
  return isInLines ? `\\begin{${kind}}${tex}\\end{${kind}}` : tex;
}

function drawAnew(expression: string, isBlock: boolean): DrawnMath | null {
  if (asksForTooMuch(expression) || DEFINITION.test(expression)) return null;
  const source = expression
    // An empty line ends one.
    .replace(/(?:\\\\[ \t]*)?\n[ \t]*\n\s*/g, '\\\\\n')
    // "\pmb" makes bold by drawing twice: sixteen in each other take half a minute.
    .replace(/\\pmb(?![a-z])/gi, '\\boldsymbol')
    .replace(/\{tabular\}/g, '{array}')
    // Its last line would stand at the right edge of a page.
    .replace(/\{multline(\*?)\}/g, '{gather$1}')
    // Elsewhere it would colour all that follows.
    .replace(/\\color(?=\{\w+\}\s*\{)/g, '\\textcolor')
    // Elsewhere "%" begins a remark.
    .replace(/(?<=\d ?)%/g, '\\%');
  const lines = withItsLines(source);
  return draw(lines, isBlock) ?? draw(completeFormula(lines), isBlock);
}

function draw(source: string, isBlock: boolean): DrawnMath | null {
  // Or it would know the names that another formula has given to its lines.
  tex.reset();
  try {
    const drawn: LiteElement = page.convert(source, { display: isBlock, em: 16, ex: EX });
    const svg = adaptor.firstChild(drawn) as LiteElement;
    const [, top = 0, width = 0, height = 0] = adaptor.getAttribute(svg, 'viewBox').split(' ').map(Number);
    if (Math.max(width, height) > LARGEST_SIDE * 1000) return null;
    return {
      svg: withLines(joinShapes(adaptor, svg)),
      width: width / 1000,
      height: -top / 1000,
      depth: (height + top) / 1000,
    };
  } catch {
    return null;
  }
}
