/*
 * Applies JSON operations on a document's blocks, as found in the reply's CANVAS_DOC_UPDATE tags.
 * Every usable payload is collected first, and one with doubled escaping rejects the whole reply
 * before anything is changed. Otherwise the payloads run in order, each on the text that the
 * previous one left, and a shared tally becomes the result. Null means that there was nothing to
 * run, so the caller can try the other kinds of edits.
 */
import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asRecord, asText } from '@/services/parse';
import { extractCodeFromMarkdown } from '../extractCode';
import { type CanvasUpdateResult, editResultOf, type Tally, unchangedResult } from './canvasUpdate';
import { applyDocumentOperations } from './documentOperations';
import { extractSummary, findEditBlocks } from './editMarkers';
import { normalizeLine } from './lineSearch';
import { isOverEscapedContent, parseLooseJson } from './looseJson';

/** Applies operations such as {"type":"delete_block","target":"block_1qsr3l5"}. Returns null if there are none. */
export function applyDocumentUpdate(code: string, reply: string): CanvasUpdateResult | null {
  // A body without a filled list of operations is dropped along with its summary.
  const updates = findEditBlocks(reply, 'CANVAS_DOC_UPDATE').flatMap(({ body }) => {
    // Tries the body as it is first, because a fence may be part of an operation's content.
    const payload = parseLooseJson(body) ?? parseLooseJson(extractCodeFromMarkdown(body)?.code ?? '');
    const { operations, summary } = asRecord(payload);
    return Array.isArray(operations) && operations.length > 0
      ? [{ body, operations, summary: asText(summary) }]
      : [];
  });
  if (updates.length === 0) return null;

  const isOverEscaped = (operation: unknown) =>
    isOverEscapedContent(asText(asRecord(operation).content) ?? '');
  const overEscaped = updates.find(({ operations }) => operations.some(isOverEscaped));
  if (overEscaped) return rejectOverEscaped(code, overEscaped.body);

  const tally: Tally = { newCode: code, appliedCount: 0, alreadyAppliedCount: 0, failedSearches: [] };
  for (const { operations } of updates) {
    const outcome = applyDocumentOperations(tally.newCode, operations);
    tally.newCode = outcome.markdown;
    tally.appliedCount += outcome.appliedCount;
    tally.alreadyAppliedCount += outcome.alreadyAppliedCount;
    tally.failedSearches.push(...outcome.failedTargets);
  }
  // Takes the first summary that isn't empty. If it consists only of spaces, trimming leaves
  // nothing, and the reply's own summary tag is used instead.
  const ownSummary = updates.find(({ summary }) => summary)?.summary?.trim();
  return editResultOf(code, 'doc_ops', tally, {
    own: ownSummary || extractSummary(reply),
    applied: `Applied ${tally.appliedCount} document changes.`,
    alreadyApplied: 'Canvas document update was already applied.',
    unchanged: 'Canvas document update did not change the document.',
  });
}

/** The next request sends the first 177 characters to the model. */
const ADVICE =
  'Payload was escaped twice: every \\n, \\" and \\\\ carries one backslash too many, so the text would be written into the document literally instead of as line breaks. Re-send the same edit with single JSON escaping.';

function rejectOverEscaped(code: string, body: string): CanvasUpdateResult {
  const summary = currentIosUiText(
    canvasEditTexts,
    'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.',
  );
  // The advice comes first so that shortening the preview cuts off the payload and not the
  // instruction.
  const preview = `${ADVICE} Offending payload: ${normalizeLine(body).slice(0, 120)}`;
  return {
    ...unchangedResult(code, 'doc_ops', summary),
    failedSearches: [ADVICE],
    failedDetails: [{ code: 'DOC_OP_MISSED', anchor: null, preview, suggestedLineWindow: null }],
  };
}
