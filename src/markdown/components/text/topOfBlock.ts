import type { View } from 'react-native';

/** Returns the distance from the top of `content` to the text of a block, without the space above that text. */
export function topOfBlock(block: View, content: View) {
  let found = 0;
  // The callback runs before `measureLayout` returns.
  block.measureLayout(content, (_left, top) => {
    found = top;
  });
  return found;
}
