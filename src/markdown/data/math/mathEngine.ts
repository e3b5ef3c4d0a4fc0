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
import { addWordMeasuring, assignDeviceFont, nodesOf, SvgWithWords } from './mathWords';

/** This module is large, so load it with `import()`. */

/** A drawn formula. All sizes are in ems. */
export type DrawnMath = {
  svg: string;
  width: number;
  /** Above the baseline of the text. */
  height: number;
  /** Below the baseline. */
  depth: number;
};

/** The parts of MathJax that are used. `mathWords` defines "words". */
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

/** These commands change settings for the formulas of other replies too. */
const DEFINITION = /\\(?:DeclarePaired|DeclareMathtools|(?:re)?newtagform|usetagform|mathtoolsset)/;

const adaptor = liteAdaptor();
addWordMeasuring(adaptor);
const tex = new TeX<unknown, unknown, unknown>({
  packages,
  macros: mathMacros,
  // Shows unknown commands as text, in the colour of the formula.
  noundefined: { color: 'currentColor' },
  // `mathWords` defines "text-signs".
  textmacros: { packages: ['text-base', 'text-signs'] },
  formatError: (_: unknown, error: Error) => {
    throw error;
  },
});
const output = new SvgWithWords({ fontCache: 'none' });
const AFTER_MATHJAX = 50;
tex.postFilters.add(({ data: { root } }: { data: { root: MmlNode } }) => {
  assignDeviceFont(root, output);
  moveNumbersToColumn(root);
}, AFTER_MATHJAX);
const page = new HTMLDocument(adaptor.parse('', 'text/html'), adaptor, { InputJax: tex, OutputJax: output });

/**
 * Moves the number of an equation, such as "\tag{1}", into its own column. MathJax would place it at the edge of a
 * page.
 */
function moveNumbersToColumn(root: MmlNode) {
  for (const numbered of nodesOf(root).filter((node) => node.isKind('mlabeledtr'))) {
    const [number, ...cells] = numbered.childNodes;
    const table = numbered.parent;
    if (!table || !number) continue;
    const row = root.factory.create('mtr');
    table.replaceChild(row, numbered);
    row.setChildren([...cells, number]);
    // Keeps the spaces between the other columns.
    const spaces = String(table.attributes.getExplicit('columnspacing') ?? '1em').split(' ');
    const between = cells.slice(1).map((_, index) => spaces[index % spaces.length]);
    table.attributes.set('columnspacing', [...between, '2em'].join(' '));
  }
}

/** MathJax draws the lines of a table with a style sheet, which isn't available here. */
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

/** The x-height that MathJax assumes for the device's font. It makes words as large as the formula's letters. */
const EX = 16 * output.font.params.x_height;

const MAX_SYMBOLS = 1500;
const MAX_CELLS = 1000;

/** In ems. A short formula can request a drawing of any size. */
const MAX_SIDE = 500;

function isTooLarge(expression: string) {
  // Each "\sideset" can draw its argument twice, and the argument can contain another one.
  const doublings = expression.split('\\sideset').length - 1;
  if (countSymbols(expression) * 2 ** doublings > MAX_SYMBOLS) return true;
  // These environments take a number of columns.
  if (/align(?:ed)?at\*?\}\s*\{\s*\d{3}/.test(expression)) return true;
  // All rows get as many cells as the longest one.
  const rows = expression.split(/\\\\|\\cr|\\newline/);
  return rows.some((row) => row.split('&').length * rows.length > MAX_CELLS);
}

const MAX_CACHED = 300;
/** A text often repeats a formula, and scrolling back draws all of them again. */
const cache = new Map<string, DrawnMath | null>();

/** Returns null if the formula isn't valid TeX, is too large, or matches `DEFINITION`. */
export function drawMath(expression: string, isBlock: boolean): DrawnMath | null {
  const key = `${isBlock} ${expression}`;
  const known = cache.get(key);
  const drawn = known === undefined ? drawUncached(expression, isBlock) : known;
  cache.delete(key);
  cache.set(key, drawn);
  const [oldest = ''] = cache.keys();
  if (cache.size > MAX_CACHED) cache.delete(oldest);
  return drawn;
}

/** Matches the innermost "\left( … \right" without a line break or a column. */
const PAIR_IN_LINE = /\\left(?![a-z])(?:(?!\\(?:left|right)(?![a-z])|\\\\|&)[\s\S])*\\right(?![a-z])/g;

/** Puts "a \\ b" into an environment, because MathJax otherwise ignores its line breaks. */
function withLineBreaks(tex: string) {
  let outsideBraces = tex.replace(/\\begin\{(\w+\*?)\}[\s\S]*?\\end\{\1\}/g, '');
  for (let depth = 0; depth < 9 && outsideBraces.includes('\\right'); depth++)
    outsideBraces = outsideBraces.replace(PAIR_IN_LINE, '');
  for (let depth = 0; depth < 9 && outsideBraces.includes('{'); depth++)
    outsideBraces = outsideBraces.replace(/\{[^{}]*\}/g, '');
  const isInLines =
    /\\\\\s*\S|(?<!\\)&/.test(outsideBraces) && !/\\(?:begin|end|left|right)(?![a-z])/.test(outsideBraces);
  const kind = outsideBraces.includes('&') ? 'aligned' : 'gathered';
  return isInLines ? `\\begin{${kind}}${tex}\\end{${kind}}` : tex;
}

function drawUncached(expression: string, isBlock: boolean): DrawnMath | null {
  if (isTooLarge(expression) || DEFINITION.test(expression)) return null;
  const source = expression
    // An empty line is meant as a line break.
    .replace(/(?:\\\\[ \t]*)?\n[ \t]*\n\s*/g, '\\\\\n')
    // "\pmb" draws its text twice, so 16 nested ones would take half a minute.
    .replace(/\\pmb(?![a-z])/gi, '\\boldsymbol')
    .replace(/\{tabular\}/g, '{array}')
    // "multline" would move its last line to the right edge of a page.
    .replace(/\{multline(\*?)\}/g, '{gather$1}')
    // "\color{red}{x}" is meant to colour only the "x". MathJax would colour everything after it.
    .replace(/\\color(?=\{\w+\}\s*\{)/g, '\\textcolor')
    // In TeX, "%" begins a comment. After a number, it is meant as a percent sign.
    .replace(/(?<=\d ?)%/g, '\\%');
  const lines = withLineBreaks(source);
  // Missing brackets may be why the formula isn't valid.
  return draw(lines, isBlock) ?? draw(completeFormula(lines), isBlock);
}

function draw(source: string, isBlock: boolean): DrawnMath | null {
  // Removes the labels of earlier formulas.
  tex.reset();
  try {
    const drawn: LiteElement = page.convert(source, { display: isBlock, em: 16, ex: EX });
    const svg = adaptor.firstChild(drawn) as LiteElement;
    const [, top = 0, width = 0, height = 0] = adaptor.getAttribute(svg, 'viewBox').split(' ').map(Number);
    if (Math.max(width, height) > MAX_SIDE * 1000) return null;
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
