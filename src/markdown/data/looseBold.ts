import type { Delimiter, StateInline } from 'markdown-it';

/**
 * Finds bold text that CommonMark rejects. Next to punctuation, it only accepts "**" if there is a space too, so the
 * stars would remain visible in "**Note:**this" and "the**“new”**one". Models write this in every language. This module
 * pairs the stars that are left without a partner.
 */

/** The parser has one delimiter for each star. `at` is the index of the first of two. */
type Bold = { at: number; delimiters: Delimiter[] };

export const STAR = 0x2a;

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

  const boldStars = new Set(bolds.flatMap((at) => [at, at + 1]));
  const canOpenOrClose = (at: number) => delimiters[at]?.open || delimiters[at]?.close;
  const isText = (start: number, end: number) => {
    const between = state.tokens.slice((delimiters[start + 1]?.token ?? 0) + 1, delimiters[end]?.token);
    const text = between.map(({ content, type }) => (type === 'text' ? content : 'x')).join('');
    return text.trim() !== '' && (text.trimStart() === text || text.trimEnd() === text);
  };
  const ends = new Set(delimiters.map(({ end }) => end));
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

  /**
   * Pairs the stars in order: the first with the second, the third with the fourth. This works because nobody nests
   * bold text in bold text.
   */
  const pairInOrder = (places: number[], isGrowing: boolean) => {
    const pairs = places.flatMap((start, index) => {
      const end = places[index + 1];
      return index % 2 || end === undefined ? [] : [[start, end] as const];
    });
    /** For each delimiter, the index of the pair that contains it. */
    const within: number[] = [];
    for (const [index, [start, end]] of pairs.entries())
      for (let at = start + 1; at < end; at++) within[at] = index;
    const isCrossed = delimiters.some(
      ({ end }, at) => end > at && !boldStars.has(at) && within[at] !== within[end],
    );
    const last = places.length % 2 ? places.at(-1) : undefined;
    if (isCrossed || (last !== undefined && !isGrowing) || !pairs.every((one) => isText(...one)))
      return false;
    for (const one of pairs) pair(...one);
    // The last stars have no partner yet because the reply is still being written. They open bold text, unless they are
    // part of three stars, as in "***a** b*".
    if (last === undefined || delimiters.some(({ end }, at) => end >= 0 && (at === last || end === last)))
      return true;
    for (const star of [last, last + 1])
      Object.assign(delimiters[star] ?? {}, { end: -1, open: true, close: false });
    return true;
  };
  if (
    pairInOrder(bolds.filter(canOpenOrClose), state.src === state.env.openText) ||
    pairInOrder(bolds, false)
  )
    return;

  const isUnpaired = (at = -1) => (delimiters[at]?.end ?? 0) < 0 && !ends.has(at);
  for (let index = 1; index < bolds.length; index++) {
    const [start = 0, end = 0] = [bolds[index - 1], bolds[index]];
    if (
      isUnpaired(start) &&
      isUnpaired(end) &&
      canOpenOrClose(start) &&
      canOpenOrClose(end) &&
      isText(start, end)
    )
      pair(start, end);
  }
}

/** Splits the stars of "**Tip:***look*": the first two end the bold text, and the third begins the italic text. */
export function splitStars(state: StateInline, silent: boolean) {
  const { src, pos } = state;
  if (silent || src.charCodeAt(pos) !== STAR) return false;
  if (!/^[^\s\p{L}\p{N}*]\*{3,4}[\p{L}\p{N}]/u.test(src.slice(pos - 1, pos + 6))) return false;
  const last = state.delimiters.at(-1);
  if (last?.marker !== STAR || last.length !== 2 || !last.open || last.close) return false;
  for (let star = 0; star < 2; star++) {
    state.push('text', '', 0).content = '*';
    const token = state.tokens.length - 1;
    state.delimiters.push({ marker: STAR, length: 2, token, end: -1, open: false, close: true });
  }
  state.pos += 2;
  return true;
}
