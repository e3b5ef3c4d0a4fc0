import {
  findMatches,
  indentOf,
  isBlank,
  type Matcher,
  matchExactly,
  matchLoosely,
  normalizeLine,
  reindentReplacement,
  restoreQuotes,
} from './lineSearch';
import type { PatchHunk } from './parsePatch';

const PATCH_NEAR_LINES = 6;

export type HunkPlace =
  | { status: 'found'; start: number; replacement: string[] }
  | { status: 'alreadyApplied' }
  | { status: 'missed'; reason: string };

/** `name` is for a message such as "matched 2 nearby locations". */
type Range = { first: number; last: number; name: string };

/**
 * Finds where a hunk (a change of a patch) belongs in a document. Searches for its old lines, which begin with " " or
 * "-" in the patch: exactly, and then with other spaces or quotes, first near the line that the header names. The
 * previous hunks have added `lineDelta` lines.
 */
export function placeHunk(lines: string[], hunk: PatchHunk, lineDelta: number): HunkPlace {
  const { oldLines, newLines } = hunk;
  const hintLine = findHintLine(lines, hunk.rawHeader);
  const expectedLine = hintLine ?? Math.max(0, headerLine(hunk) + lineDelta);

  if (oldLines.length === 0) {
    const isNumbered = /^@@\s+-\d/.test(hunk.rawHeader);
    if (!isNumbered && hintLine === null && !lines.every(isBlank))
      return { status: 'missed', reason: `${hunk.rawHeader}: nothing tells where the new lines belong` };
    const start =
      hintLine === null ? Math.min(lines.length, expectedLine) : besideHint(lines, hintLine, newLines);
    return matchExactly(lines, newLines)(start)
      ? { status: 'alreadyApplied' }
      : { status: 'found', start, replacement: newLines };
  }
  const oldExactly = matchExactly(lines, oldLines);
  if (oldExactly(expectedLine)) return { status: 'found', start: expectedLine, replacement: newLines };

  const oldLoosely = matchLoosely(lines, oldLines);
  const find = (matches: Matcher, { first, last, name }: Range): HunkPlace | null => {
    const [start, ...others] = findMatches(matches, first, last);
    if (start === undefined) return null;
    const isExact = matches === oldExactly;
    if (others.length === 0)
      return { status: 'found', start, replacement: isExact ? newLines : adaptNewLines(lines, start, hunk) };
    const context = isExact ? 'hunk context' : 'normalized hunk context';
    return { status: 'missed', reason: `${hunk.rawHeader}: ${context} matched ${others.length + 1} ${name}` };
  };

  const atExpectedLine = { first: expectedLine, last: expectedLine, name: 'locations' };
  const near = {
    first: expectedLine - PATCH_NEAR_LINES,
    last: expectedLine + PATCH_NEAR_LINES,
    name: 'nearby locations',
  };
  const belowHint = { first: expectedLine, last: near.last, name: 'locations near apply-patch context' };
  const anywhere = { first: 0, last: lines.length - 1, name: 'locations' };
  // Comes before the wider search, which could apply the hunk again to similar lines elsewhere.
  const findAlreadyApplied = createAlreadyAppliedSearch(lines, hunk);

  const byHint =
    hintLine === null
      ? null
      : (find(oldExactly, belowHint) ??
        find(oldLoosely, belowHint) ??
        findAlreadyApplied([belowHint], [belowHint]));
  return (
    byHint ??
    findAlreadyApplied([atExpectedLine, near, anywhere], [near, anywhere]) ??
    find(oldExactly, near) ??
    find(oldExactly, anywhere) ??
    find(oldLoosely, atExpectedLine) ??
    find(oldLoosely, near) ??
    find(oldLoosely, anywhere) ?? {
      status: 'missed',
      reason: `${hunk.rawHeader}: hunk context did not match`,
    }
  );
}

/** "@@ -5,0 +6,2 @@" has no old lines: it inserts after line 5, at index 5. */
const headerLine = ({ oldStart, oldLines, rawHeader }: PatchHunk) =>
  oldLines.length === 0 && /^@@\s+-\d+,0\s/.test(rawHeader) ? oldStart : oldStart - 1;

/** Returns null unless exactly one line fits a header such as "@@ def render():". */
function findHintLine(lines: string[], header: string): number | null {
  const hint = normalizeLine(/^@@\s*([^\s+-].*)/.exec(header)?.[1] ?? '');
  if (!hint) return null;
  const [line, other] = findMatches(
    (index) => normalizeLine(lines[index] ?? '').includes(hint),
    0,
    lines.length - 1,
  );
  return other === undefined ? (line ?? null) : null;
}

/**
 * New lines belong below the line that the header names: an item goes into its list. They only go above it if just the
 * line there has their indentation, as with a new function before "def render():".
 */
function besideHint(lines: string[], hintLine: number, newLines: string[]) {
  const indent = indentOf(newLines.find((line) => !isBlank(line)) ?? '');
  const fits = (line = '') => isBlank(line) || indentOf(line) === indent;
  return !fits(lines[hintLine + 1]) && fits(lines[hintLine - 1]) ? hintLine : hintLine + 1;
}

/** The hunk counts as applied if its new lines occur exactly once, and the lines that it replaces are gone. */
function createAlreadyAppliedSearch(lines: string[], { oldLines, newLines, rawHeader }: PatchHunk) {
  const [newExactly, newLoosely] = [matchExactly(lines, newLines), matchLoosely(lines, newLines)];
  const [oldExactly, oldLoosely] = [matchExactly(lines, oldLines), matchLoosely(lines, oldLines)];
  const shrinkage = oldLines.length - newLines.length;

  // If a hunk deletes "b" from "a, b", its new text "a" is there even before. So the old text must be gone, which would
  // begin up to `shrinkage` lines above.
  const isInsideOldLines = (start: number) => {
    // If a hunk only changes spaces, a loose search would take the new lines for the old ones.
    const mayOnlyChangeSpaces = shrinkage === 0 && newExactly(start);
    return findMatches(mayOnlyChangeSpaces ? oldExactly : oldLoosely, start - shrinkage, start).length > 0;
  };

  // If a hunk only adds lines, its old lines are still there afterwards, so they prove nothing.
  const replacesLines = oldLines.some((line) => !newLines.includes(line));
  const isStillToDo = () => replacesLines && findMatches(oldExactly, 0, lines.length - 1).length > 0;

  return (exactRanges: Range[], looseRanges: Range[]): HunkPlace | null => {
    const searches = [
      ...exactRanges.map((range) => ({ ...range, matches: newExactly })),
      ...looseRanges.map((range) => ({ ...range, matches: newLoosely })),
    ];
    for (const { matches, first, last } of searches) {
      const [start, ...others] = findMatches(matches, first, last);
      if (start === undefined) continue;
      if (others.length > 0 || isInsideOldLines(start)) return null;
      return isStillToDo()
        ? { status: 'missed', reason: `${rawHeader}: both the old and the new lines occur` }
        : { status: 'alreadyApplied' };
    }
    return null;
  };
}

/** Returns the new lines with the document's indentation and quotation marks. */
function adaptNewLines(lines: string[], start: number, { oldLines, newLines }: PatchHunk) {
  const first = oldLines.findIndex((line) => !isBlank(line));
  const [old, found] = [oldLines, lines.slice(start, start + oldLines.length)].map((part) => part.join('\n'));
  const written = newLines.map((line) => restoreQuotes(line, old ?? '', found ?? ''));
  return reindentReplacement(written, indentOf(oldLines[first] ?? ''), indentOf(lines[start + first] ?? ''));
}
