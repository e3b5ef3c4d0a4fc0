/*
 * Measures how far a block's text is below the top of `content`, leaving out the padding above it.
 */
import type { View } from 'react-native';

export function topOfBlock(block: View, content: View) {
  // "12px" becomes 12; without a padding, `NaN` becomes 0.
  const space = Number.parseFloat(asElement(block).style.paddingTop) || 0;
  return topOf(block) + space - topOf(content);
}

const asElement = (view: View) => view as unknown as HTMLElement;
const topOf = (view: View) => asElement(view).getBoundingClientRect().top;
