import type { LineWindow } from './canvasUpdate';
import { normalizeLine } from './lineSearch';

const MIN_SIMILARITY = 0.72;
/** How much better than any other place the best one has to be. */
const MIN_LEAD = 0.04;
/** So many comparisons of characters take about 30 ms on a computer. */
const MAX_COMPARISONS = 3_000_000;

/**
 * Finds the lines that are most similar to a text that wasn't found, to help the model. Returns null if no place stands
 * out, or if this takes too long.
 */
export function findClosestSearchWindow(documentLines: string[], search: string): LineWindow | null {
  const searchedLines = search.split('\n').map(normalizeLine).filter(Boolean);
  const lines = documentLines.map(normalizeLine);
  let best = { start: 0, score: 0 };
  let runnerUp = 0;
  const comparisons = { left: MAX_COMPARISONS };
  for (let start = 0; searchedLines.length > 0 && start + searchedLines.length <= lines.length; start++) {
    const score = scoreAt(lines, searchedLines, start, comparisons);
    if (comparisons.left < 0) return null;
    runnerUp = Math.max(runnerUp, Math.min(score, best.score));
    if (score > best.score) best = { start, score };
  }
  if (best.score < MIN_SIMILARITY || best.score - runnerUp < MIN_LEAD) return null;
  return { start: best.start, end: best.start + searchedLines.length - 1 };
}

/** Returns the mean similarity, from 0 to 1, or 0 as soon as the lines differ too much. */
function scoreAt(lines: string[], searchedLines: string[], start: number, comparisons: { left: number }) {
  // A place that loses more is neither the best nor a close runner-up.
  const allowedLoss = searchedLines.length * (1 - MIN_SIMILARITY + MIN_LEAD);
  let loss = 0;
  for (const [index, wanted] of searchedLines.entries()) {
    const line = lines[start + index] ?? '';
    const longer = Math.max(line.length, wanted.length);
    if (loss + Math.abs(line.length - wanted.length) / longer > allowedLoss) return 0;
    if (line === wanted) continue;
    comparisons.left -= line.length * wanted.length;
    if (comparisons.left < 0) return 0;
    loss += levenshteinDistance(line, wanted) / longer;
  }
  return 1 - loss / searchedLines.length;
}

function levenshteinDistance(a: string, b: string) {
  const row = Array.from({ length: b.length + 1 }, (_, index) => index);
  for (let i = 0; i < a.length; i++) {
    let diagonal = i;
    let left = i + 1;
    for (let j = 0; j < b.length; j++) {
      const above = row[j + 1] ?? 0;
      left = Math.min(above + 1, left + 1, diagonal + (a[i] === b[j] ? 0 : 1));
      row[j + 1] = left;
      diagonal = above;
    }
    row[0] = i + 1;
  }
  return row[b.length] ?? 0;
}
