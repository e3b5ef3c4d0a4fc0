import { isBlank } from './lineSearch';

// Reads the changes (hunks) of a patch that a model has written, even if the format isn't quite right.

export type PatchHunk = {
  /** Counted from 1. Always 1 in formats without line numbers. */
  oldStart: number;
  /** The number of old lines in the header, or else the counted one. */
  oldCount: number;
  oldLines: string[];
  newLines: string[];
  rawHeader: string;
  /** Empty lines that only belong to the hunk if another of its lines follows. */
  pendingEmptyLines: string[];
  /** The indexes of empty `oldLines` without a mark. `interpretHunk` decides whether they are added lines. */
  unmarkedIndexes: number[];
};

/** Reads the hunks for one file, from a unified diff, the "*** Update File" format, or bare "+" and "-" lines. */
export function parseUnifiedPatch(text: string): PatchHunk[] {
  const lines = text.split(/\r?\n/);
  for (const parse of [parseNumberedHunks, parseUpdateFileHunks, parseHeaderlessUnifiedPatch]) {
    const hunks = parse(lines).filter((hunk) => hunk.oldLines.length + hunk.newLines.length > 0);
    if (hunks.length > 0) return hunks;
  }
  return [];
}

const HUNK_HEADER = /^@@\s+-(\d+)(?:,(\d+))?\s+\+\d+(?:,(\d+))?\s+@@/;

const isGitFileSectionHeader = (line: string) => /^(?:diff --git|Index:)\s/.test(line);
const isUnifiedFileHeaderLine = (line: string) => /^(?:---|\+\+\+)\s/.test(line);
const isEndOfFileNote = (line: string) => line.startsWith('\\ No newline');
const isUnmarkedBlank = (line: string) => isBlank(line) && !line.startsWith(' ');
const isMarked = (line: string) => /^[ +-]/.test(line);

export const HEADERLESS = '[headerless patch]';

const emptyHunk = (rawHeader: string): PatchHunk => ({
  oldStart: 1,
  oldCount: 0,
  oldLines: [],
  newLines: [],
  rawHeader,
  pendingEmptyLines: [],
  unmarkedIndexes: [],
});

/** A line without a mark is context: models often leave out the " ". */
function addLine(hunk: PatchHunk, line: string) {
  if (isEndOfFileNote(line)) return;
  if (isUnmarkedBlank(line)) return void hunk.pendingEmptyLines.push(line);
  hunk.unmarkedIndexes.push(...hunk.pendingEmptyLines.map((_, index) => hunk.oldLines.length + index));
  for (const lines of [hunk.oldLines, hunk.newLines]) lines.push(...hunk.pendingEmptyLines);
  hunk.pendingEmptyLines = [];
  const text = isMarked(line) ? line.slice(1) : line;
  if (line[0] !== '+') hunk.oldLines.push(text);
  if (line[0] !== '-') hunk.newLines.push(text);
}

const withOldCount = (hunk: PatchHunk) => ({ ...hunk, oldCount: hunk.oldLines.length });

/** Returns the first file's hunks, including any above its header. */
function parseNumberedHunks(lines: string[]): PatchHunk[] {
  const hunks: PatchHunk[] = [];
  // While `firstFileNumber` is 0, the next hunk belongs to the first file.
  let fileNumber = 0;
  let firstFileNumber = 0;
  let openHunk: { hunk: PatchHunk; newCount: number } | null = null;

  for (let index = 0; index < lines.length; index++) {
    const line = lines[index] ?? '';
    if (openHunk && continuesHunk(line, openHunk.hunk, openHunk.newCount)) {
      addLine(openHunk.hunk, line);
      continue;
    }
    openHunk = null;
    const header = HUNK_HEADER.exec(line);
    if (header) {
      firstFileNumber ||= fileNumber;
      if (fileNumber !== firstFileNumber) break;
      const [, start, oldCount = 1, newCount = 1] = header;
      const hunk = { ...emptyHunk(line), oldStart: Number(start), oldCount: Number(oldCount) };
      hunks.push(hunk);
      openHunk = { hunk, newCount: Number(newCount) };
    } else if (isGitFileSectionHeader(line)) fileNumber++;
    else if (isUnifiedFileHeaderLine(line) && /^\+\+\+\s/.test(lines[index + 1] ?? '')) {
      fileNumber++;
      index++;
    }
  }
  return hunks;
}

function continuesHunk(line: string, hunk: PatchHunk, newCount: number) {
  if (line.startsWith('@@ ') || isGitFileSectionHeader(line)) return false;
  const isComplete = hunk.oldLines.length >= hunk.oldCount && hunk.newLines.length >= newCount;
  // The header's numbers may be too low, so marked lines still belong to a complete hunk.
  return isMarked(line) || isEndOfFileNote(line) || isUnmarkedBlank(line) || !isComplete;
}

/**
 * For example "*** Update File: a.ts", "@@ function load()", "-old", "+new". The first line may be missing, and the
 * "@@" may be bare.
 */
function parseUpdateFileHunks(lines: string[]): PatchHunk[] {
  const fileLine = lines.findIndex((line) => line.startsWith('*** Update File:'));
  const start = fileLine < 0 ? lines.findIndex((line) => line.startsWith('@@')) : fileLine + 1;
  if (start < 0) return [];
  const body = lines.slice(start);
  const hunks: PatchHunk[] = [];
  let openHunk: PatchHunk | null = null;
  // Models may leave out the "@@" of an only hunk.
  if (!body.some((line) => line.startsWith('@@'))) {
    openHunk = emptyHunk(HEADERLESS);
    hunks.push(openHunk);
  }
  for (const line of body) {
    if (line.startsWith('@@')) {
      openHunk = emptyHunk(fileLine < 0 && line.trim() === '@@' ? HEADERLESS : line.trim());
      hunks.push(openHunk);
    } else if (line.startsWith('*** End')) openHunk = null;
    else if (line.startsWith('*** ')) break;
    else if (openHunk) addLine(openHunk, line);
    else if (hunks.length === 0 && isMarked(line) && !isUnifiedFileHeaderLine(line)) {
      // Models may leave out the first "@@".
      openHunk = emptyHunk(HEADERLESS);
      hunks.push(openHunk);
      addLine(openHunk, line);
    }
  }
  return hunks.map(withOldCount);
}

function parseHeaderlessUnifiedPatch(lines: string[]): PatchHunk[] {
  const body = lines.filter((line) => !isGitFileSectionHeader(line) && !isUnifiedFileHeaderLine(line));
  if (!['-', '+'].every((mark) => body.some((line) => line[0] === mark))) return [];
  const hunk = emptyHunk(HEADERLESS);
  for (const line of body.slice(body.findIndex((first) => !isBlank(first)))) addLine(hunk, line);
  return [withOldCount(hunk)];
}
