import type { View } from 'react-native';

/** Returns how far the text of a block is below the top of `content`. */
export function topOfBlock(block: View, content: View) {
  let found = 0;
  // The callback runs before `measureLayout` returns.
  block.measureLayout(content, (_left, top) => {
    found = top;
  });
  return found;
}
