/*
 * Applies the patches in a reply to the document's lines, hunk by hunk. A hunk may be read in
 * several ways, and the first reading that fits a place is used. Hunks share the changing lines
 * and a running offset, so they must be handled in the order in which they are written. A hunk
 * that fits nowhere is recorded as a miss and doesn't stop the others, so a patch can be applied
 * in part.
 */
import { shorten } from '@/services/shorten';
import { type CanvasEditMiss, type CanvasUpdateResult, editResultOf, withMisses } from './canvasUpdate';
import { extractSummary, findEditBlocks } from './editMarkers';
import { interpretHunk } from './interpretHunk';
import { replaceLines } from './lineSearch';
import { type PatchHunk, parseUnifiedPatch } from './parsePatch';
import { type HunkPlace, placeHunk } from './placeHunk';

const NO_HUNKS = 'No valid unified-diff hunks found.';
const PREVIEW_CHARS = 120;
const MAX_SPLICED_LINES = 10_000;

/** Returns null if the reply has no patch. */
export function applyPatchUpdate(code: string, reply: string): CanvasUpdateResult | null {
  const blocks = findEditBlocks(reply, 'CANVAS_PATCH');
  if (blocks.length === 0) return null;

  let lines = code.split('\n');
  // Taken before any hunk is applied, because the windows of misses use the line numbers as the
  // patch has them. Even an empty document counts as one line.
  const lineCount = lines.length;
  const failedSearches: string[] = [];
  const failedDetails: CanvasEditMiss[] = [];
  const counts = { appliedCount: 0, alreadyAppliedCount: 0 };
  let hunkCount = 0;
  // By how many lines the hunks have moved the text below them, even if they were applied before.
  let lineDelta = 0;

  for (const { body } of blocks) {
    const hunks = parseUnifiedPatch(withoutFence(body));
    hunkCount += hunks.length;
    if (hunks.length === 0) {
      failedSearches.push(NO_HUNKS);
      failedDetails.push({
        code: 'PATCH_HUNK_MISSED',
        anchor: null,
        preview: NO_HUNKS,
        suggestedLineWindow: null,
      });
    }
    for (const writtenHunk of hunks) {
      const { hunk, place } = placeAnyInterpretation(lines, writtenHunk, lineDelta);
      // A missed hunk has moved nothing, so it must not change `lineDelta`.
      if (place.status === 'missed') {
        failedSearches.push(place.reason);
        failedDetails.push(buildPatchMissDetail(hunk, place.reason, lineCount));
        continue;
      }
      const { length } = hunk.oldLines;
      lineDelta += hunk.newLines.length - length;
      // A hunk whose replacement equals the lines already there changes nothing, and counting it
      // as applied would report a change that nobody can see.
      if (
        place.status === 'alreadyApplied' ||
        isSameLines(lines.slice(place.start, place.start + length), place.replacement)
      ) {
        counts.alreadyAppliedCount++;
        continue;
      }
      counts.appliedCount++;
      // Copying a large document for each hunk is slow, but `splice` can't insert very many lines.
      if (place.replacement.length < MAX_SPLICED_LINES)
        lines.splice(place.start, length, ...place.replacement);
      else lines = replaceLines(lines, place.start, length, place.replacement);
    }
  }

  const tally = { ...counts, newCode: lines.join('\n'), failedSearches, failedDetails };
  return editResultOf(code, 'patch', tally, {
    own: extractSummary(reply),
    applied: withMisses(`Applied ${counts.appliedCount}/${hunkCount} patch hunks`, tally),
    alreadyApplied: 'Canvas patch was already applied.',
    unchanged: 'Canvas patch did not change the document.',
  });
}

/**
 * If every reading misses, the first one is reported. The hunk as written is only placed here if
 * there were no readings at all.
 */
function placeAnyInterpretation(lines: string[], writtenHunk: PatchHunk, lineDelta: number) {
  let missed: { hunk: PatchHunk; place: HunkPlace } | undefined;
  for (const hunk of interpretHunk(writtenHunk, lines)) {
    const place = placeHunk(lines, hunk, lineDelta);
    if (place.status !== 'missed') return { hunk, place };
    missed ??= { hunk, place };
  }
  return missed ?? { hunk: writtenHunk, place: placeHunk(lines, writtenHunk, lineDelta) };
}

const isSameLines = (a: string[], b: string[]) =>
  a.length === b.length && a.every((line, index) => line === b[index]);

/** Removes the fence around a patch. A fence among the context lines belongs to the document. */
function withoutFence(body: string) {
  const fence = /^(`{3,}|~{3,}).*\n/m.exec(body);
  // Without a header, the first added or deleted line marks the start. If there is none either,
  // the position is -1, every fence comes after it, and the body stays as it is.
  const headerStart = body.search(/^(?:@@|\*\*\* )/m);
  const hunkStart = headerStart < 0 ? body.search(/^[+-]/m) : headerStart;
  if (!fence || fence.index > hunkStart) return body;
  const inside = body.slice(fence.index + fence[0].length);
  // A fence that is never closed, as in a reply that was cut off, contains the rest of the body.
  const end = inside.indexOf(`\n${fence[1]}`);
  return end < 0 ? inside : inside.slice(0, end);
}

function buildPatchMissDetail(hunk: PatchHunk, reason: string, lineCount: number): CanvasEditMiss {
  const start = Math.min(lineCount - 1, Math.max(0, hunk.oldStart - 1));
  const end = Math.min(lineCount - 1, start + Math.max(1, hunk.oldCount, hunk.oldLines.length) - 1);
  // A hunk that only adds lines has no old text to show, so the reason takes its place.
  const source = hunk.oldLines.length > 0 ? hunk.oldLines.join('\n') : reason;
  return {
    code: 'PATCH_HUNK_MISSED',
    anchor: null,
    preview: shorten(source, PREVIEW_CHARS, '...', PREVIEW_CHARS),
    suggestedLineWindow: { start, end },
    hunkHeader: hunk.rawHeader,
  };
}
