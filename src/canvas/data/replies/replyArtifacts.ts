import { finalAnswerOf } from '@/chat/messages/data/content/internalText';
import { mergeMarkdownFences } from '@/markdown/data/mergeMarkdownFences';
import { mayContainPlan } from '@/plans/data/planMarkers';
import { describeCode, extractArtifactTitle, titleFromMarkdown } from '../artifactTitle';
import { isRenderableArtifactType } from '../artifactType';
import { type ExtractedCode, extractCodeFromMarkdown, withoutCode } from '../extractCode';
import { extractMarkdownFencedCodeBlocks } from '../fencedCodeBlocks';
import type { CanvasArtifact } from '../workspace/canvasTabs';
import { detectUserCanvasIntent } from './canvasIntent';
import { type ParsedCanvasOpen, parseCanvasOpen } from './canvasOpenMarker';
import { sanitizeForCanvas } from './sanitizeForCanvas';

const MIN_CODE_LENGTH = 8;
/** A reply with this much prose, and with more prose than code, counts as mostly prose. */
const MIN_PROSE_LENGTH = 400;

type Content = Pick<CanvasArtifact, 'type' | 'title' | 'code' | 'language'>;

const toArtifact = (messageId: string, content: Content): CanvasArtifact => ({
  id: messageId,
  ...content,
  messageId,
});

/** Fences around other fences become longer, so that they don't end too early. */
const asDocument = (text: string) => mergeMarkdownFences(sanitizeForCanvas(text));

/** Describes the document that a reply announces with `[CANVAS_OPEN]`. */
export function describeMarker({ type, title, language, body }: ParsedCanvasOpen): Content {
  const code = (['markdown', 'mermaid'].includes(type) && asDocument(body)) || body;
  return { type, title: title ?? extractArtifactTitle(language, body, type), code, language };
}

function describeProse(reply: string): Content {
  const code = asDocument(reply);
  return { type: 'markdown', title: extractArtifactTitle(undefined, code, 'markdown'), code };
}

function isMostlyProse(reply: string, { code }: ExtractedCode) {
  const proseLength = reply.trim().length - code.length;
  return proseLength > code.length && proseLength >= MIN_PROSE_LENGTH;
}

/**
 * Whether the code is only an example or a command in a longer text, which leads up to it. A short text before a script
 * only introduces it, and what follows explains it.
 */
function isPartOfProse(reply: string, { code }: ExtractedCode) {
  const block = extractMarkdownFencedCodeBlocks(reply).find((one) => one.code === code);
  const lead = withoutCode(reply.slice(0, block?.start)).trim();
  return lead.length >= Math.max(code.length, MIN_PROSE_LENGTH);
}

/** Returns the document in a reply's text, for a press on the reply. */
export function findCanvasArtifactForMessage(content: string, messageId: string): CanvasArtifact | null {
  const reply = finalAnswerOf(content);
  const marker = parseCanvasOpen(reply);
  // A body such as "```mermaid" is only the beginning of a document.
  if (marker && marker.body.length >= MIN_CODE_LENGTH && !/^```[\w-]*$/.test(marker.body))
    return toArtifact(messageId, describeMarker(marker));

  const fenced = extractCodeFromMarkdown(reply);
  if (!fenced || fenced.code.length < MIN_CODE_LENGTH) return null;
  return toArtifact(messageId, isMostlyProse(reply, fenced) ? describeProse(reply) : describeCode(fenced));
}

export type FinishedReply = {
  assistantMessageId: string;
  response: string;
  /** The chat's mode, such as "code", or null if the user has chosen a model instead. */
  aiMode: string | null;
  userPrompt: string | null;
  /** Whether the turn has delivered files. What the reply says about them isn't a document. */
  hasFiles?: boolean;
};

/**
 * Returns the document that opens automatically when a reply ends: one that the reply announces or that the user has
 * asked for, or in code mode a page or diagram.
 */
export function findArtifactToOpen(reply: FinishedReply): CanvasArtifact | null {
  const isAskedFor = detectUserCanvasIntent(reply.userPrompt ?? '', reply.response);
  const { assistantMessageId: id, aiMode, hasFiles } = reply;
  const response = finalAnswerOf(reply.response);
  // A plan's documents are those of its steps, which open by themselves.
  if (mayContainPlan(response)) return null;
  const marker = parseCanvasOpen(response);
  if (marker?.body) return toArtifact(id, describeMarker(marker));

  if (!isAskedFor && aiMode !== 'code') return null;
  const fenced = extractCodeFromMarkdown(response);
  if (!fenced && hasFiles) return null;
  const code = fenced && describeCode(fenced);
  // In code mode, the user wants the code, and a page or diagram is what they asked for, however much text there is.
  const mayBePartOfText =
    code &&
    code.type !== 'markdown' &&
    !isRenderableArtifactType(code.type) &&
    aiMode !== 'code' &&
    !hasFiles;
  const isPartOfText = mayBePartOfText && isPartOfProse(response, fenced);
  const content = code && !isPartOfText ? code : describeProse(response);
  return content.code && (isAskedFor || isRenderableArtifactType(content.type))
    ? toArtifact(id, content)
    : null;
}

/**
 * For a press on a reply without an artifact: returns its whole text as a document, unless the reply links to a project
 * (`suppress`).
 */
export function canvasOpenFallback(
  artifact: CanvasArtifact | null,
  id: string,
  text: string,
  suppress = false,
) {
  const code = text.trim();
  if (artifact || suppress || !code) return artifact;
  return toArtifact(id, { type: 'markdown', title: titleFromMarkdown(code), code, language: 'markdown' });
}
