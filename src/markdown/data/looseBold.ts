import type { Delimiter, StateInline } from 'markdown-it';

/*
 * Beside punctuation, two stars only count when a blank is there too, so "**Note:**this" and "the**“new”**one" keep
 * theirs. Models write so in every language. Stars that found no partner are paired here.
 */

/** Two stars are two delimiters; this is the place of the first. */
type Bold = { at: number; delimiters: Delimiter[] };

const STAR = 0x2a;

const isBold = ({ at, delimiters }: Bold) =>
  delimiters[at]?.marker === STAR && delimiters[at]?.length === 2 && delimiters[at + 1]?.length === 2;

export function pairLooseBold(state: StateInline) {
  const { delimiters } = state;
  const bolds: number[] = [];
  for (let at = 0; at < delimiters.length; at++) {
    if (!isBold({ at, delimiters })) continue;
    bolds.push(at);
    at++;
  }
  if (bolds.length === 0) return;

  const ends = new Set(delimiters.map(({ end }) => end));
  const isLeft = (at = -1) => (delimiters[at]?.end ?? 0) < 0 && !ends.has(at);
  const canCount = (at: number) => delimiters[at]?.open || delimiters[at]?.close;
  const hasLeft = () => bolds.some((at) => isLeft(at) && canCount(at));
  if (!hasLeft()) return;

  const isText = (start: number, end: number) => {
    const between = state.tokens.slice((delimiters[start + 1]?.token ?? 0) + 1, delimiters[end]?.token);
    const text = between.map(({ content, type }) => (type === 'text' ? content : 'x')).join('');
    return text.trim() !== '' && (text.trimStart() === text || text.trimEnd() === text);
  };
  const pair = (start: number, end: number) => {
    for (const [opener, closer] of [
      [start, end + 1],
      [start + 1, end],
    ] as const) {
      Object.assign(delimiters[opener] ?? {}, { end: closer, open: true, close: false });
      Object.assign(delimiters[closer] ?? {}, { end: -1, open: false, close: true });
      ends.add(closer);
    }
  };

  for (let index = 1; index < bolds.length; index++) {
    const [start = 0, end = 0] = [bolds[index - 1], bolds[index]];
    if (isLeft(start) && isLeft(end) && canCount(start) && canCount(end) && isText(start, end))
      pair(start, end);
  }

  // What follows the last ones is still to come.
  const last = bolds.at(-1) ?? 0;
  if (state.src === state.env.openText && isLeft(last) && canCount(last)) {
    for (const star of [last, last + 1]) Object.assign(delimiters[star] ?? {}, { open: true, close: false });
    return;
  }

  // "**Note: **this is new. ** And this** too": the second stars had found the fourth.
  const pairs = bolds.flatMap((start, index) =>
    index % 2 ? [] : [[start, bolds[index + 1] ?? -1] as const],
  );
  const isOnlyBold = delimiters.length === 2 * bolds.length;
  if (!hasLeft() || !isOnlyBold || !pairs.every(([start, end]) => end > 0 && isText(start, end))) return;
  for (const [start, end] of pairs) pair(start, end);
}
