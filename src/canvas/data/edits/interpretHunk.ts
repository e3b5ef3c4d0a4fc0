import { findMatches, normalizeLine } from './lineSearch';
import type { PatchHunk } from './parsePatch';

/**
 * Models often leave out the mark before an empty line of a patch, which may then be context or an added line. Returns
 * the interpretations that may fit, first those that match the header's `oldCount`.
 */
export function interpretHunk(hunk: PatchHunk, lines: string[]): PatchHunk[] {
  const { unmarkedIndexes, oldLines, oldCount } = hunk;
  if (unmarkedIndexes.length === 0) return [hunk];
  // `added`: none of the unmarked lines, those that the document lacks, or all. At first, `oldLines` contains them all.
  const interpretations = [[], ...findAddedLines(hunk, lines), unmarkedIndexes].map((added) => ({
    ...hunk,
    unmarkedIndexes: [],
    oldLines: oldLines.filter((_, index) => !added.includes(index)),
  }));
  // If all old lines are empty, they would fit anywhere.
  const canBePlaced = (interpretation: PatchHunk) =>
    interpretation.oldLines.length === 0 || interpretation.oldLines.some(normalizeLine);
  const matchesHeader = (interpretation: PatchHunk) => interpretation.oldLines.length === oldCount;
  return interpretations
    .filter(canBePlaced)
    .sort((a, b) => Number(matchesHeader(b)) - Number(matchesHeader(a)));
}

/** For each place that may fit, returns the indexes of the unmarked lines that are missing there. */
function findAddedLines({ oldLines, unmarkedIndexes }: PatchHunk, lines: string[]): number[][] {
  const firstMarked = oldLines.findIndex((_, index) => !unmarkedIndexes.includes(index));
  if (firstMarked < 0) return [];
  const isSameLine = (documentLine: number, hunkLine: number) =>
    normalizeLine(lines[documentLine] ?? '') === normalizeLine(oldLines[hunkLine] ?? '') &&
    documentLine < lines.length;
  return findMatches((start) => isSameLine(start, firstMarked), 0, lines.length - 1).flatMap((start) => {
    // Unmarked lines above the first marked one count as added.
    const added = unmarkedIndexes.filter((index) => index < firstMarked);
    let line = start;
    for (let index = firstMarked; index < oldLines.length; index++) {
      if (isSameLine(line, index)) line++;
      else if (unmarkedIndexes.includes(index)) added.push(index);
      else return [];
    }
    return [added];
  });
}
