import { withPlainSigns } from '@/services/normalizeForSearch';
import {
  type CanvasEditMiss,
  type CanvasUpdateResult,
  editResultOf,
  type LineWindow,
  unchangedResult,
  withMisses,
} from './canvasUpdate';
import { findClosestSearchWindow } from './closestWindow';
import { extractSummary, findEditBlocks } from './editMarkers';
import {
  findMatches,
  indentOf,
  isBlank,
  matchLoosely,
  reindentReplacement,
  replaceLines,
  restoreQuotes,
} from './lineSearch';

const PREVIEW_CHARS = 120;

/** The trimmed text of SEARCH or REPLACE. */
type TaggedText = {
  text: string;
  /** The space before the first line, or null for "[SEARCH]old". */
  indent: string | null;
  /** Whether that space follows the tag, as in "[SEARCH]  old". */
  isIndentedAtTag: boolean;
};

type SearchReplacePair = { search: TaggedText; replace: TaggedText };

/**
 * `reason` is reported to the model: why the edit failed, or the text that wasn't found. `window` contains the lines
 * that are most like the text in SEARCH.
 */
type Outcome =
  { status: 'found'; newCode: string } | { status: 'missed'; reason: string; window: LineWindow | null };

/** Applies edits such as "[SEARCH]old[/SEARCH][REPLACE]new[/REPLACE]". Returns null if the reply has none. */
export function applySearchReplace(code: string, reply: string): CanvasUpdateResult | null {
  const blocks = findEditBlocks(reply, 'CANVAS_UPDATE');
  if (blocks.length === 0) return null;
  const pairs = parseSearchReplacePairs(blocks.map(({ body }) => body).join('\n'));
  if (pairs.length === 0)
    return unchangedResult(code, 'search_replace', 'No valid search/replace pairs found.');

  const failedDetails: CanvasEditMiss[] = [];
  const done = { newCode: code, appliedCount: 0, alreadyAppliedCount: 0 };
  for (const pair of pairs) {
    const outcome = applySingleSearchReplace(done.newCode, pair);
    if (outcome.status === 'missed') {
      const { reason: preview, window: suggestedLineWindow } = outcome;
      failedDetails.push({ code: 'SEARCH_MISSED', anchor: null, preview, suggestedLineWindow });
      continue;
    }
    done[outcome.newCode === done.newCode ? 'alreadyAppliedCount' : 'appliedCount']++;
    done.newCode = outcome.newCode;
  }

  const tally = { ...done, failedDetails, failedSearches: failedDetails.map(({ preview }) => preview) };
  return editResultOf(code, 'search_replace', tally, {
    own: extractSummary(reply),
    applied: withMisses(`Applied ${done.appliedCount} targeted canvas changes`, tally),
    alreadyApplied: 'Canvas update was already applied.',
    unchanged: 'Canvas update did not change the document.',
  });
}

function parseSearchReplacePairs(text: string): SearchReplacePair[] {
  const pairs = [];
  const middle = /\[\/SEARCH\]\s*\[REPLACE\]/g;
  for (let start = text.indexOf('[SEARCH]'); start >= 0; ) {
    middle.lastIndex = start;
    const searchEnd = middle.exec(text)?.index;
    const replaceEnd = text.indexOf('[/REPLACE]', middle.lastIndex);
    if (searchEnd === undefined || replaceEnd < 0) break;
    pairs.push({
      search: readTaggedText(text.slice(start + '[SEARCH]'.length, searchEnd)),
      replace: readTaggedText(text.slice(middle.lastIndex, replaceEnd)),
    });
    start = text.indexOf('[SEARCH]', replaceEnd);
  }
  return pairs.length > 0 ? pairs : parseConflicts(text);
}

/** Some models write pairs as in a merge conflict: "<<<<<<< SEARCH". */
const parseConflicts = (text: string): SearchReplacePair[] =>
  text
    .split(/^<{5,9} ?SEARCH\b.*/m)
    .slice(1)
    .flatMap((pair) => {
      const middle = pair.search(/^={5,9}[ \t]*$/m);
      const end = pair.search(/^>{5,9} ?REPLACE\b/m);
      if (middle < 0 || end < middle) return [];
      const replace = pair.slice(middle, end).replace(/^=+/, '');
      return [{ search: readTaggedText(pair.slice(0, middle)), replace: readTaggedText(replace) }];
    });

function readTaggedText(written: string): TaggedText {
  const space = indentOf(written);
  const indent = space ? space.slice(space.lastIndexOf('\n') + 1) : null;
  return { text: written.trim(), indent, isIndentedAtTag: space !== '' && indent === space };
}

function applySingleSearchReplace(code: string, pair: SearchReplacePair): Outcome {
  const [search, replace] = [pair.search.text, pair.replace.text];
  if (!search) return { status: 'missed', reason: '', window: null };
  const searchLines = search.split('\n');
  const windowAt = (start: number) => ({ start, end: start + searchLines.length - 1 });

  // Searches for the exact text, then with plain quotes and spaces, which keeps the positions.
  for (const normalize of [(text: string) => text, withPlainSigns]) {
    const [before = '', ...after] = normalize(code).split(normalize(search));
    if (after.length > 1) {
      const window = windowAt(before.split('\n').length - 1);
      return { status: 'missed', reason: `SEARCH text matched ${after.length} locations`, window };
    }
    if (after.length === 1) return { status: 'found', newCode: replaceAt(code, before.length, pair) };
  }

  const lines = code.split('\n');
  const [start, ...others] = findMatches(matchLoosely(lines, searchLines), 0, lines.length - 1);
  if (start !== undefined && others.length > 0) {
    const reason = `normalized SEARCH text matched ${others.length + 1} locations`;
    return { status: 'missed', reason, window: windowAt(start) };
  }
  if (start !== undefined) {
    const found = lines.slice(start, start + searchLines.length);
    const text = restoreQuotes(replace, search, found.join('\n'));
    const replacement = text
      ? indentLikeDocument(found, { ...pair, replace: { ...pair.replace, text } })
      : [];
    const newCode = replaceLines(lines, start, searchLines.length, replacement).join('\n');
    if (newCode !== code) return { status: 'found', newCode };
  }

  // If the document has the new text exactly once, the edit was applied before.
  const wasApplied =
    replace !== '' && replace !== search && withPlainSigns(code).split(withPlainSigns(replace)).length === 2;
  if (wasApplied) return { status: 'found', newCode: code };
  return {
    status: 'missed',
    reason: search.slice(0, PREVIEW_CHARS),
    window: findClosestSearchWindow(lines, search),
  };
}

/** In the middle of a line, the new text keeps its own indentation. */
function replaceAt(code: string, start: number, { search, replace }: SearchReplacePair) {
  const end = start + search.text.length;
  const [before, found, after] = [code.slice(0, start), code.slice(start, end), code.slice(end)];
  const text = found === search.text ? replace.text : restoreQuotes(replace.text, search.text, found);
  const lineStart = before.slice(before.lastIndexOf('\n') + 1);
  if (!isBlank(lineStart)) return before + text + after;
  const textBefore = before.slice(0, before.length - lineStart.length);
  // Deletes whole lines with their line break. An empty line would end the table that they were in.
  const restOfLine = /^[^\S\n]*\n/.exec(after)?.[0];
  if (!text && restOfLine) return textBefore + after.slice(restOfLine.length);
  const foundLines = (lineStart + found).split('\n');
  const lines = indentLikeDocument(foundLines, { search, replace: { ...replace, text } });
  return textBefore + lines.join('\n') + after;
}

/** If SEARCH has "old" and the document "\told", "new" becomes "\tnew". */
function indentLikeDocument(found: string[], { search, replace }: SearchReplacePair): string[] {
  const [firstIndent = '', ...otherIndents] = found.map(indentOf);
  // If SEARCH begins right after its tag, it is assumed to be indented like REPLACE.
  const firstSearchIndent = search.indent ?? replace.indent;
  // `from` is a line's indentation in SEARCH, and `to` that in the document.
  const inFirstLine = firstSearchIndent === null ? [] : [{ from: firstSearchIndent, to: firstIndent }];
  const inOtherLines = search.text
    .split('\n')
    .slice(1)
    .flatMap((line, index) =>
      isBlank(line) ? [] : [{ from: indentOf(line), to: otherIndents[index] ?? '' }],
    );

  function reindent(line: string) {
    const indent = indentOf(line);
    const distance = ({ from }: { from: string }) => Math.abs(from.length - indent.length);
    // The first line of SEARCH often lacks its indentation, so this prefers the others.
    const nearest =
      [...inFirstLine, ...inOtherLines].find(({ from }) => from === indent) ??
      inOtherLines.sort((a, b) => distance(a) - distance(b))[0] ??
      inFirstLine[0];
    return nearest ? (reindentReplacement([line], nearest.from, nearest.to)[0] ?? line) : line;
  }

  const [firstLine = '', ...lines] = replace.text.split('\n');
  // In "[REPLACE]new", the indentation was probably forgotten, so it is that of SEARCH. But after "[SEARCH]  old", it
  // was left out on purpose.
  const writtenIndent = replace.indent ?? (search.isIndentedAtTag ? '' : search.indent);
  return [
    writtenIndent === null || !firstLine ? firstIndent + firstLine : reindent(writtenIndent + firstLine),
    ...lines.map(reindent),
  ];
}
