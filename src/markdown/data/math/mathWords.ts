import type { LiteAdaptor } from 'mathjax-full/js/adaptors/liteAdaptor.js';
import type { MmlNode } from 'mathjax-full/js/core/MmlTree/MmlNode.js';
import { Other } from 'mathjax-full/js/input/tex/base/BaseConfiguration.js';
import { Configuration } from 'mathjax-full/js/input/tex/Configuration.js';
import { MacroMap } from 'mathjax-full/js/input/tex/SymbolMap.js';
import type TexParser from 'mathjax-full/js/input/tex/TexParser.js';
import type { TextParser } from 'mathjax-full/js/input/tex/textmacros/TextParser.js';
import { SVG } from 'mathjax-full/js/output/svg.js';
import { lettersToDraw } from './lettersToDraw';
import { widthOf } from './widthOf';

/**
 * MathJax's font contains little more than Latin and Greek letters. This module draws other words in the device's font,
 * and as a whole, or Hindi and Arabic would be unreadable.
 */

/** Matches letters that are neither Latin nor Greek, and currency signs. */
const LETTERS = /[\u0400-\u1cff\u2e80-\ud7ff\uf900-\ufdff\ufe70-\ufefc\uff00-\uffef]+|\p{Sc}/uy;

/** Reads such letters as whole words, and currency signs as text, outside of "\text" too. */
Configuration.create('words', {
  fallback: {
    character: (parser: TexParser, letter: unknown) => {
      const first = String(letter);
      // `parser.i` is the position after the first letter.
      LETTERS.lastIndex = parser.i - first.length;
      const [word] = LETTERS.exec(parser.string) ?? [];
      if (!word) return Other(parser, first);
      parser.i += word.length - first.length;
      parser.Push(parser.create('token', 'mtext', {}, word));
    },
  },
});

/** Reads "_" and similar characters in "\text" as ordinary text, as in "\text{total_cost}". */
new MacroMap('text-signs', Object.fromEntries([...'_^&#%'].map((sign) => [sign, 'Sign'])), {
  Sign: (parser, sign) => {
    (parser as TextParser).text += sign;
  },
});
Configuration.create('text-signs', { parser: 'text', priority: 1, handler: { character: ['text-signs'] } });

const DEVICE_FONT = 'serif';

type Output = SVG<unknown, unknown, unknown>;

export const nodesOf = (node: MmlNode): MmlNode[] => [
  node,
  ...(node.childNodes ?? []).flatMap((child) => nodesOf(child as MmlNode)),
];

/** Assigns the device's font to words with a letter that MathJax's font lacks. */
export function assignDeviceFont(root: MmlNode, { font }: Output) {
  for (const node of nodesOf(root).filter(({ isToken }) => isToken)) {
    // MathJax already draws single unknown letters with `unknownText`.
    const text = [...(node as MmlNode & { getText(): string }).getText()];
    if (text.length < 2 || text.every((letter) => font.getChar('normal', letter.codePointAt(0) ?? 0)))
      continue;
    const { attributes } = node;
    const variant = String(attributes.getExplicit('mathvariant') ?? '');
    // MathJax ignores the font if there is a `mathvariant`.
    delete attributes.getAllAttributes().mathvariant;
    attributes.set('fontfamily', DEVICE_FONT);
    if (variant.includes('bold')) attributes.set('fontweight', 'bold');
    if (variant.includes('italic')) attributes.set('fontstyle', 'italic');
  }
}

/** Draws words in the device's font as wide as the space reserved for them. */
export class SvgWithWords extends SVG<unknown, unknown, unknown> {
  /** Reserves height (`h`) and depth (`d`) for the marks of any script. */
  override measureTextNode(text: unknown) {
    return { ...super.measureTextNode(text), h: 0.9, d: 0.3 };
  }

  override unknownText(text: string, variant: string) {
    const drawn = super.unknownText(lettersToDraw(text), variant);
    if (text.length > 1) {
      this.adaptor.setAttribute(drawn, 'textLength', String(Math.round(widthOf(text) * 1000)));
      this.adaptor.setAttribute(drawn, 'lengthAdjust', 'spacingAndGlyphs');
    }
    return drawn;
  }
}

/** Lets MathJax reserve a word's width in the device's font. */
export function addWordMeasuring(adaptor: LiteAdaptor) {
  adaptor.nodeSize = (node) => [widthOf(adaptor.textContent(node)), 0];
}
