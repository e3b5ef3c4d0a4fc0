import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';
import { type ArtifactType, isCodeLanguage } from '../artifactType';
import { countFenceLines, extractCodeFromMarkdown, withoutFenceAndIntro } from '../extractCode';
import { extractMarkdownFencedCodeBlocks } from '../fencedCodeBlocks';
import { applyDocumentUpdate } from './applyDocumentUpdate';
import { applyPatchUpdate } from './applyPatchUpdate';
import { applySearchReplace } from './applySearchReplace';
import {
  type CanvasUpdateResult,
  firstChangedLine,
  type NewTextSource,
  unchangedResult,
} from './canvasUpdate';
import { extractSummary, findEditBlocks } from './editMarkers';

const MAX_EXAMPLE_RATIO = 0.3;
const FULL_CODE_MIN_CHARS = 50;

/**
 * Applies the edit in a reply to a document: operations on blocks, a patch, pairs of SEARCH and REPLACE, or a whole new
 * text. Never throws.
 */
export function applyCanvasUpdate(code: string, reply: string, type?: ArtifactType): CanvasUpdateResult {
  const byBlocks = applyDocumentUpdate(code, reply);
  if (byBlocks) return byBlocks;

  const targeted = applyPatchUpdate(code, reply) ?? applySearchReplace(code, reply);
  if (targeted?.success) return targeted;
  return (
    parseRewrite(code, reply, type) ??
    // With a `noOpReason`, the edit was applied before, and fenced code isn't a new text.
    (targeted?.noOpReason ? null : parseFullCode(code, reply, type)) ??
    targeted ??
    unchangedResult(code, 'none', 'No canvas update found in response.')
  );
}

function replaceWhole(
  code: string,
  newCode: string,
  mode: 'rewrite' | 'full_code',
  source: NewTextSource,
  summary: string,
) {
  const changeLine = firstChangedLine(code, newCode);
  const success = changeLine !== null;
  return {
    ...unchangedResult(newCode, mode, summary),
    source,
    success,
    appliedCount: Number(success),
    changeLine,
  };
}

/** Uses the reply's first new text. One in fenced code may be a quote, and only counts if there is no other. */
function parseRewrite(code: string, reply: string, type?: ArtifactType): CanvasUpdateResult | null {
  const fences = extractMarkdownFencedCodeBlocks(reply);
  const blocks = findEditBlocks(reply, 'CANVAS_REWRITE').map((found) => ({
    ...found,
    isInCode: fences.some(({ start, end }) => start < found.start && found.start < end),
  }));
  const outsideCode = blocks.filter(({ isInCode }) => !isInCode);
  const block = outsideCode[0] ?? blocks[0];
  const body = block && withoutFenceAndIntro(block.body.trim(), type);
  if (!body) return null;
  const summary = extractSummary(reply) || currentIosUiText(canvasEditTexts, 'Full rewrite applied.');
  const hasOthers = outsideCode.some((other) => other.body.trim() !== block.body.trim());
  return replaceWhole(code, body, 'rewrite', { ...block, hasOthers }, summary);
}

/**
 * Uses fenced code as the new text, unless it is very short, or an example: far shorter than the document, or code in
 * place of prose.
 */
function parseFullCode(code: string, reply: string, type?: ArtifactType): CanvasUpdateResult | null {
  const prose = stripCanvasMarkers(reply);
  const { code: body = '', language = '' } = extractCodeFromMarkdown(prose) ?? {};
  const isExample =
    body.length < MAX_EXAMPLE_RATIO * code.length || (type === 'markdown' && isCodeLanguage(language));
  if (body.length <= FULL_CODE_MIN_CHARS || isExample) return null;
  const source = { isClosed: countFenceLines(prose) % 2 === 0, isInCode: true };
  return replaceWhole(code, body, 'full_code', source, 'Full code update applied.');
}
