import { reduceTurn, startTurn } from '@/chat/data/turns/reduceTurn';
import type { Row } from '../Row';

const frames = Array.from({ length: 100_000 }, (_, index) => ({
  type: 'text_delta',
  content: `word ${index} `,
}));

/** In place of a bare app: a bare loop that only joins the texts. */
function joinTexts() {
  let text = '';
  for (const { content } of frames) text += content;
  return text;
}

const row: Row = {
  name: 'frames folded per ms',
  unit: '',
  runs: 31,
  measure: async ({ isBare }) => {
    const start = performance.now();
    const text = isBare ? joinTexts() : frames.reduce(reduceTurn, startTurn()).text;
    // Reading a letter makes the engine put the pieces together.
    if (text.charAt(text.length - 1) !== ' ') throw new Error('The texts are not whole.');
    return frames.length / (performance.now() - start);
  },
};
export default row;
