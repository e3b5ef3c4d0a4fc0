import type { View } from 'react-native';

/** How far down in its document a block's text begins, below the space above it. */
export function topOfBlock(block: View, content: View) {
  let found = 0;
  // Calls back before it returns.
  block.measureLayout(content, (_left, top) => {
    found = top;
  });
  return found;
}
