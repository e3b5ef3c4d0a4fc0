import { reduceTurn, startTurn } from '@/turns/data/reduceTurn';
import type { App } from './apps';

const frames = Array.from({ length: 100_000 }, (_, index) => ({
  type: 'text_delta',
  content: `word ${index} `,
}));

/** What a bare app would do: a plain loop that only joins the texts. */
function joinTexts() {
  let text = '';
  for (const { content } of frames) text += content;
  return text;
}

export function countFolded({ isBare }: App) {
  const start = performance.now();
  const text = isBare ? joinTexts() : frames.reduce(reduceTurn, startTurn()).text;
  // JavaScript engines join long texts only when a character is read.
  if (text.charAt(text.length - 1) !== ' ') throw new Error('The texts are not whole.');
  return frames.length / (performance.now() - start);
}
