import type { Delimiter, StateInline } from 'markdown-it';

/**
 * CommonMark doesn't accept "**" between punctuation and a letter, so "**Note:**this" would show its stars. This module
 * pairs such stars. The parser has a `Delimiter` for each star. `length` counts the stars in the row, and `end` is the
 * index of the closing star, or -1.
 */

export const STAR = 0x2a;

/** Whether this index and the next are the two stars of a "**". */
const isDoubleStar = (delimiters: Delimiter[], at: number) =>
  delimiters[at]?.marker === STAR && delimiters[at]?.length === 2 && delimiters[at + 1]?.length === 2;

/**
 * Pairs each "**" with the next one: first only those that CommonMark accepts, then all. If neither makes sense, pairs
 * neighbours without a partner.
 */
export function pairLooseBold(state: StateInline) {
  const { delimiters } = state;
  const doubleStars: number[] = [];
  for (let at = 0; at < delimiters.length; at++) {
    if (!isDoubleStar(delimiters, at)) continue;
    doubleStars.push(at);
    at++;
  }
  if (doubleStars.length === 0) return;

  const starIndexes = new Set(doubleStars.flatMap((at) => [at, at + 1]));
  const canOpenOrClose = (at: number) => delimiters[at]?.open || delimiters[at]?.close;
  const canBeBold = (start: number, end: number) => {
    const between = state.tokens.slice((delimiters[start + 1]?.token ?? 0) + 1, delimiters[end]?.token);
    const text = between.map(({ content, type }) => (type === 'text' ? content : 'x')).join('');
    // "** a**" can be bold, but not "** a **".
    return text.trim() !== '' && (text.trimStart() === text || text.trimEnd() === text);
  };
  const closingIndexes = new Set(delimiters.map(({ end }) => end));
  const pair = (start: number, end: number) => {
    // The outer stars belong together, and so do the inner ones.
    for (const [opener, closer] of [
      [start, end + 1],
      [start + 1, end],
    ] as const) {
      Object.assign(delimiters[opener] ?? {}, { end: closer, open: true, close: false });
      Object.assign(delimiters[closer] ?? {}, { end: -1, open: false, close: true });
      closingIndexes.add(closer);
    }
  };

  /** Returns false if the result wouldn't make sense. */
  const pairInOrder = (starts: number[], mayLackEnd: boolean) => {
    const pairs = starts.flatMap((start, index) => {
      const end = starts[index + 1];
      return index % 2 || end === undefined ? [] : [[start, end] as const];
    });
    /** For each delimiter, the index of the pair that contains it. */
    const pairAround: number[] = [];
    for (const [index, [start, end]] of pairs.entries())
      for (let at = start + 1; at < end; at++) pairAround[at] = index;
    // Marks can't overlap, as they would in "**a _b** c_".
    const crossesOtherMarks = delimiters.some(
      ({ end }, at) => end > at && !starIndexes.has(at) && pairAround[at] !== pairAround[end],
    );
    const unpairedStar = starts.length % 2 ? starts.at(-1) : undefined;
    if (
      crossesOtherMarks ||
      (unpairedStar !== undefined && !mayLackEnd) ||
      !pairs.every((one) => canBeBold(...one))
    )
      return false;
    for (const one of pairs) pair(...one);
    // The last "**" opens bold text whose end hasn't arrived yet, unless the parser has paired it with other stars, as
    // in "***a** b*".
    const hasPartner = delimiters.some(
      ({ end }, at) => end >= 0 && (at === unpairedStar || end === unpairedStar),
    );
    if (unpairedStar === undefined || hasPartner) return true;
    for (const star of [unpairedStar, unpairedStar + 1])
      Object.assign(delimiters[star] ?? {}, { end: -1, open: true, close: false });
    return true;
  };
  const isStillWritten = state.src === state.env.unfinishedText;
  if (pairInOrder(doubleStars.filter(canOpenOrClose), isStillWritten) || pairInOrder(doubleStars, false))
    return;

  const isUnpaired = (at = -1) => (delimiters[at]?.end ?? 0) < 0 && !closingIndexes.has(at);
  for (let index = 1; index < doubleStars.length; index++) {
    const [start = 0, end = 0] = [doubleStars[index - 1], doubleStars[index]];
    if (
      isUnpaired(start) &&
      isUnpaired(end) &&
      canOpenOrClose(start) &&
      canOpenOrClose(end) &&
      canBeBold(start, end)
    )
      pair(start, end);
  }
}

/** Splits the stars in "**Tip:***look*": two end the bold text, and the third begins the next mark. */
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
