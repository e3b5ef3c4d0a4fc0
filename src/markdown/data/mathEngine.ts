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

/** Null when it is no proper TeX. */
export function drawMath(expression: string, isBlock: boolean): DrawnMath | null {
  try {
    const drawn: LiteElement = page.convert(expression, { display: isBlock });
    const svg = adaptor.firstChild(drawn) as LiteElement;
    const [, top = 0, width = 0, height = 0] = adaptor.getAttribute(svg, 'viewBox').split(' ').map(Number);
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
