/*
 * Turns the open document into the text block that editRuntime.ts appends to the user's last
 * message. A document within the size limit goes in whole. A longer one is reduced to its head,
 * its tail and, if a line is known, an excerpt around a missed edit or else the recent one. The
 * editing rules come before the document and the report of failed edits after it, all between the
 * two context markers. Nothing is stored here: the misses and the recent line come from the
 * caller.
 */
import { stripLoneSurrogates } from '@/services/parse';
import { shorten } from '@/services/shorten';
import { fenceAround } from '../extractCode';
import type { CanvasTab } from '../workspace/canvasTabs';
import type { CanvasEditMiss, LineWindow } from './canvasUpdate';

const LINES_AROUND = 24;
const LISTED_MISSES = 3;
const PREVIEW_CHARS = 180;

const RULES = [
  'You are editing the active Canvas artifact. Prefer compact targeted edits over full rewrites.',
  'For code edits, use [CANVAS_PATCH] with unified-diff hunks or Codex-style *** Begin Patch / *** Update File hunks. Include enough unchanged context lines or a unique @@ context header for each hunk. If patch context is not reliable, use [CANVAS_UPDATE] SEARCH/REPLACE with exact text from the artifact.',
  'Use [CANVAS_REWRITE] only for broad rewrites where replacing the whole artifact is genuinely safer.',
];

type Circumstances = {
  misses: CanvasEditMiss[];
  recentEditLine?: number;
  /** Whether contexts or meetings leave less room for the document. */
  otherContextHeavy?: boolean;
};

/** Builds what the model is told about the open document: how to edit it, its text, and which edits have failed. */
export function buildActiveCanvasContextBlock(tab: CanvasTab, circumstances: Circumstances): string {
  const language = tab.language || tab.type || 'text';
  const lines = [
    `[CANVAS_CONTEXT type="${escapeAttr(tab.type)}" language="${escapeAttr(language)}" title="${escapeAttr(tab.title)}"]`,
    ...RULES,
    ...buildCodePayload(tab.code, language, circumstances),
    buildCanvasMissFeedback(circumstances.misses),
    '[/CANVAS_CONTEXT]',
  ];
  // Drops the parts that came back empty or false, such as the feedback without misses or the
  // middle excerpt without a known line.
  return lines.filter(Boolean).join('\n');
}

/**
 * The "&" has to be replaced first, or the "&" of a new "&quot;" would be escaped again.
 */
const escapeAttr = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;').replace(/>/g, '&gt;');

/** Longer documents are sent in excerpts. */
export const isSentWhole = (code: string, otherContextHeavy = false) =>
  code.length <= (otherContextHeavy ? 30_000 : 60_000);

function buildCodePayload(
  code: string,
  language: string,
  { misses, recentEditLine, otherContextHeavy }: Circumstances,
) {
  // Head and tail each get this many characters. They can't overlap, since a text is only cut
  // above 60,000 (or 30,000) characters and both together take 36,000 (or 18,000).
  const excerptLength = otherContextHeavy ? 9000 : 18_000;
  // Keeps the fence's first line intact: "c++" stays as it is, while spaces, line breaks and
  // backticks are removed.
  const tag = language.replace(/[^\w#+.-]/g, '') || 'text';
  // Cutting the head or tail at a fixed length can split a surrogate pair, so half a character may
  // be left at the edge.
  const fenceCode = (text: string) =>
    `${fenceAround(text)}${tag}\n${stripLoneSurrogates(text)}\n${fenceAround(text)}`;
  if (isSentWhole(code, otherContextHeavy)) return ['Current artifact body:', fenceCode(code)];

  const excerptAround = (label: string, { start, end }: LineWindow) => {
    const lines = code.split('\n');
    // The stored line can lie beyond the end of a text that has become shorter, so both ends are
    // limited to existing lines. In a document of 40 lines, the window 30 to 32 gives 6 to 39,
    // labelled "7-40".
    const first = Math.min(Math.max(0, start - LINES_AROUND), lines.length - 1);
    const last = Math.min(end + LINES_AROUND, lines.length - 1);
    const excerpt = lines.slice(first, last + 1).join('\n');
    return (
      excerpt.trim() &&
      `Artifact excerpt around ${label} lines ${first + 1}-${last + 1}:\n${fenceCode(excerpt)}`
    );
  };
  const missedWindow = misses
    .map((miss) => miss.suggestedLineWindow)
    .find((window) => window && window.start >= 0 && window.end >= window.start);
  // Compares with undefined because 0 is a valid line, the first one.
  const recentWindow = recentEditLine !== undefined &&
    recentEditLine >= 0 && { start: recentEditLine, end: recentEditLine };

  return [
    `Current artifact is large (${code.length} chars), so only exact head/tail excerpts are attached. Target only visible exact text unless the user asks for a full rewrite.`,
    'Artifact head excerpt:',
    fenceCode(code.slice(0, excerptLength)),
    missedWindow
      ? excerptAround('missed edit', missedWindow)
      : recentWindow && excerptAround('recent edit', recentWindow),
    'Artifact tail excerpt:',
    fenceCode(code.slice(-excerptLength)),
  ];
}

function buildCanvasMissFeedback(details: CanvasEditMiss[]): string {
  if (details.length === 0) return '';
  // Only the first three misses are listed, but the counts cover them all: five misses give a
  // missedCount of 5 and an omittedCount of 2.
  const misses = details
    .slice(0, LISTED_MISSES)
    .map(({ code, anchor, hunkHeader, preview, suggestedLineWindow }) => ({
      code,
      anchor,
      hunkHeader,
      preview: truncateLine(preview),
      suggestedLineWindow,
    }));
  return [
    '',
    'Previous Canvas edit attempt missed targeted edits. Use these diagnostics to repair the next edit instead of repeating the same unmatched SEARCH/hunk unchanged:',
    '```json',
    JSON.stringify({ missedCount: details.length, omittedCount: details.length - misses.length, misses }),
    '```',
    'Retry with wider exact context from the visible artifact body/excerpt. If a suggestedLineWindow is present, target that area.',
  ].join('\n');
}

/** A "[" becomes "［", so that a preview can't contain a marker. */
function truncateLine(text: string) {
  // Joining all white space into single spaces turns a preview of several lines into one before it
  // is shortened.
  const line = text.replace(/\[/g, '［').replace(/\]/g, '］').replace(/\s+/g, ' ').trim();
  return shorten(line, PREVIEW_CHARS, '...');
}
