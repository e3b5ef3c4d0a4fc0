import { findMatches, normalizeLine } from './lineSearch';
import type { PatchHunk } from './parsePatch';

/**
 * Models often leave out the mark of an empty line in a patch. It may be context, or an added line without its "+".
 * This returns the possible interpretations, the most likely first: with as many old lines as the header says, then
 * without added lines, then those that fit the document.
 */
export function interpretHunk(hunk: PatchHunk, lines: string[]): PatchHunk[] {
  const { unmarked, oldLines, oldCount } = hunk;
  if (unmarked.length === 0) return [hunk];
  const interpretations = [[], ...findInterpretations(hunk, lines), unmarked].map((added) => ({
    ...hunk,
    unmarked: [],
    oldLines: oldLines.filter((_, index) => !added.includes(index)),
  }));
  // Empty old lines alone would fit anywhere.
  const canBePlaced = (interpretation: PatchHunk) =>
    interpretation.oldLines.length === 0 || interpretation.oldLines.some(normalizeLine);
  const matchesHeader = (interpretation: PatchHunk) => interpretation.oldLines.length === oldCount;
  return interpretations
    .filter(canBePlaced)
    .sort((a, b) => Number(matchesHeader(b)) - Number(matchesHeader(a)));
}

/**
 * For each place that has the marked lines, returns the unmarked lines that are missing there: those must be added
 * ones.
 */
function findInterpretations({ oldLines, unmarked }: PatchHunk, lines: string[]): number[][] {
  const first = oldLines.findIndex((_, index) => !unmarked.includes(index));
  if (first < 0) return [];
  const isAt = (line: number, index: number) =>
    normalizeLine(lines[line] ?? '') === normalizeLine(oldLines[index] ?? '') && line < lines.length;
  return findMatches((start) => isAt(start, first), 0, lines.length - 1).flatMap((start) => {
    const added = unmarked.filter((index) => index < first);
    let line = start;
    for (let index = first; index < oldLines.length; index++) {
      if (isAt(line, index)) line++;
      else if (unmarked.includes(index)) added.push(index);
      else return [];
    }
    return [added];
  });
}
