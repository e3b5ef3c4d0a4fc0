import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';
import type { ArtifactType } from '../artifactType';
import { countFenceLines, extractCodeFromMarkdown, isCodeLanguage, wholeDocument } from '../extractCode';
import { applyDocumentUpdate } from './applyDocumentUpdate';
import { applyPatchUpdate } from './applyPatchUpdate';
import { applySearchReplace } from './applySearchReplace';
import { type CanvasUpdateResult, firstChangedLine, unchanged } from './canvasUpdate';
import { extractSummary, findEditBlocks } from './editMarkers';

const REWRITE_SHRINK_MIN_CHARS = 1000;
const REWRITE_SHRINK_RATIO = 0.3;
const FULL_CODE_MIN_CHARS = 50;

/** Applies the edit that a reply carries to a document. It never fails: every problem is told in the result. */
export function applyCanvasUpdate(code: string, reply: string, type?: ArtifactType): CanvasUpdateResult {
  const byBlocks = applyDocumentUpdate(code, reply);
  if (byBlocks) return byBlocks;

  const targeted = applyPatchUpdate(code, reply) ?? applySearchReplace(code, reply);
  if (targeted?.success) return targeted;
  return (
    parseRewrite(code, reply, type) ??
    (targeted?.noOpReason ? null : parseFullCode(code, reply, type)) ??
    targeted ??
    unchanged(code, 'none', 'No canvas update found in response.')
  );
}

const shrinksSuspiciously = (code: string, body: string) =>
  code.length >= REWRITE_SHRINK_MIN_CHARS && body.length < REWRITE_SHRINK_RATIO * code.length;

function replaceWhole(code: string, newCode: string, mode: 'rewrite' | 'full_code', summary: string) {
  const changeLine = firstChangedLine(code, newCode);
  const success = changeLine !== null;
  return { ...unchanged(newCode, mode, summary), success, appliedCount: Number(success), changeLine };
}

function parseRewrite(code: string, reply: string, type?: ArtifactType): CanvasUpdateResult | null {
  const [block] = findEditBlocks(reply, 'CANVAS_REWRITE');
  const body = block && wholeDocument(block.body.trim(), type);
  if (!body) return null;

  if (shrinksSuspiciously(code, body) && (!block.isClosed || looksLikeTruncatedBody(body))) {
    const summary = currentIosUiText(
      canvasEditTexts,
      block.isClosed
        ? 'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.'
        : 'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.',
    );
    return unchanged(code, 'rewrite', summary);
  }
  return replaceWhole(
    code,
    body,
    'rewrite',
    extractSummary(reply) || currentIosUiText(canvasEditTexts, 'Full rewrite applied.'),
  );
}

/** No closing tag vouches for a fence in the prose: one far shorter than the document, or code beside prose, is an example. */
function parseFullCode(code: string, reply: string, type?: ArtifactType): CanvasUpdateResult | null {
  const { code: body = '', language = '' } = extractCodeFromMarkdown(stripCanvasMarkers(reply)) ?? {};
  const isExample =
    body.length < REWRITE_SHRINK_RATIO * code.length || (type === 'markdown' && isCodeLanguage(language));
  if (body.length <= FULL_CODE_MIN_CHARS || isExample) return null;
  return replaceWhole(code, body, 'full_code', 'Full code update applied.');
}

export function looksLikeTruncatedBody(text: string): boolean {
  const body = text.trimEnd();
  const lastLine = body.slice(body.lastIndexOf('\n') + 1).trim();
  if (lastLine === '...' || lastLine === '…') return true;
  if (/^(?:<!--.*-->|\/\*.*\*\/)$/.test(lastLine) && /unchanged|omitted|rest of/i.test(lastLine)) return true;
  if (/^\(.*\)$/.test(lastLine) && /(?:rest|remainder) of the (?:document|file|code)/i.test(lastLine))
    return true;
  if (countFenceLines(body) % 2 === 1) return true;

  if (/<html[\s>]/i.test(body))
    return !/<\/html>/i.test(body) || (/<body[\s>]/i.test(body) && !/<\/body>/i.test(body));
  return /[,\-\p{L}\p{N}]/u.test(body.slice(-1));
}
