import type { LiteElement } from 'mathjax-full/js/adaptors/lite/Element.js';
import { liteAdaptor } from 'mathjax-full/js/adaptors/liteAdaptor.js';
import { HTMLDocument } from 'mathjax-full/js/handlers/html/HTMLDocument.js';
import { TeX } from 'mathjax-full/js/input/tex.js';
import 'mathjax-full/js/input/tex/ams/AmsConfiguration.js';
import 'mathjax-full/js/input/tex/base/BaseConfiguration.js';
import 'mathjax-full/js/input/tex/boldsymbol/BoldsymbolConfiguration.js';
import 'mathjax-full/js/input/tex/cancel/CancelConfiguration.js';
import 'mathjax-full/js/input/tex/color/ColorConfiguration.js';
import 'mathjax-full/js/input/tex/mhchem/MhchemConfiguration.js';
import { SVG } from 'mathjax-full/js/output/svg.js';
import { countSymbols } from './math';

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

// None that defines commands: what one reply defines would hold for the next.
const packages = ['base', 'ams', 'boldsymbol', 'cancel', 'color', 'mhchem'];

const adaptor = liteAdaptor();
const page = new HTMLDocument('', adaptor, {
  InputJax: new TeX({
    packages,
    formatError: (_: unknown, error: Error) => {
      throw error;
    },
  }),
  OutputJax: new SVG({ fontCache: 'none' }),
});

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

/** Null when it is no proper TeX, or too large to be drawn. */
export function drawMath(expression: string, isBlock: boolean): DrawnMath | null {
  if (asksForTooMuch(expression)) return null;
  try {
    // "\pmb" makes bold by drawing twice: sixteen in each other take half a minute.
    const tex = expression.replace(/\\pmb(?![a-z])/gi, '\\boldsymbol');
    const drawn: LiteElement = page.convert(tex, { display: isBlock });
    const svg = adaptor.firstChild(drawn) as LiteElement;
    const [, top = 0, width = 0, height = 0] = adaptor.getAttribute(svg, 'viewBox').split(' ').map(Number);
    if (Math.max(width, height) > LARGEST_SIDE * 1000) return null;
    return {
      svg: adaptor.outerHTML(svg),
      width: width / 1000,
      height: -top / 1000,
      depth: (height + top) / 1000,
    };
  } catch {
    return null;
  }
}
