import { answerOf } from '@/chat/messages/data/content/workings';
import { mergeMarkdownFences } from '@/markdown/data/mergeMarkdownFences';
import { describeCode, extractArtifactTitle, titleFromMarkdown } from '../artifactTitle';
import { isRenderableArtifactType } from '../artifactType';
import { extractCodeFromMarkdown } from '../extractCode';
import type { CanvasArtifact } from '../workspace/canvasTabs';
import { detectUserCanvasIntent } from './canvasIntent';
import { type ParsedCanvasOpen, parseCanvasOpen } from './canvasOpenMarker';
import { mayOpen, type Occasion } from './mayOpen';
import { sanitizeForCanvas } from './sanitizeForCanvas';

const SHORTEST_CODE = 8;
/** With this much prose around less code, the reply itself is the document. */
const LONG_PROSE = 400;

type Content = Pick<CanvasArtifact, 'type' | 'title' | 'code' | 'language'>;

const ofMessage = (messageId: string, content: Content): CanvasArtifact => ({
  id: messageId,
  ...content,
  messageId,
});

/** By itself, a text has to keep together what one of its fences holds. */
const asDocument = (text: string) => mergeMarkdownFences(sanitizeForCanvas(text));

export function describeMarker({ type, title, language, body }: ParsedCanvasOpen): Content {
  const code = (['markdown', 'mermaid'].includes(type) && asDocument(body)) || body;
  return { type, title: title ?? extractArtifactTitle(language, body, type), code, language };
}

function describeProse(reply: string): Content {
  const code = asDocument(reply);
  return { type: 'markdown', title: extractArtifactTitle(undefined, code, 'markdown'), code };
}

/** What a reply's own text stands for when the user opens it. Its tab is found by `findCanvasTabForMessage`. */
export function findCanvasArtifactForMessage(content: string, messageId: string): CanvasArtifact | null {
  const reply = answerOf(content);
  const marker = parseCanvasOpen(reply);
  if (marker && marker.body.length >= SHORTEST_CODE && !/^```[\w-]*$/.test(marker.body))
    return ofMessage(messageId, describeMarker(marker));

  const fenced = extractCodeFromMarkdown(reply);
  if (!fenced || fenced.code.length < SHORTEST_CODE) return null;
  const proseLength = reply.trim().length - fenced.code.length;
  const isMostlyProse = proseLength > fenced.code.length && proseLength >= LONG_PROSE;
  return ofMessage(messageId, isMostlyProse ? describeProse(reply) : describeCode(fenced));
}

export type FinishedReply = Occasion & {
  assistantMessageId: string;
  response: string;
  /** When the chat is set to a mode, and not to one model. */
  aiMode: string | null;
  /** It may ask for a document. */
  userPrompt: string | null;
  /** The turn has delivered files: what it says about them is no document. */
  hasFiles?: boolean;
};

/** What opens by itself when a reply ends. What nobody has asked for opens by a press. */
export function findArtifactToOpen(reply: FinishedReply): CanvasArtifact | null {
  const artifact = findDocumentOf(reply, detectUserCanvasIntent(reply.userPrompt ?? '', reply.response));
  return artifact && mayOpen(artifact, reply) ? artifact : null;
}

/** What the reply announces, a page in code mode, or what the user asked for. */
function findDocumentOf(reply: FinishedReply, isAskedFor: boolean) {
  const { assistantMessageId: id, aiMode, hasFiles } = reply;
  const response = answerOf(reply.response);
  const marker = parseCanvasOpen(response);
  if (marker?.body) return ofMessage(id, describeMarker(marker));

  if (!isAskedFor && aiMode !== 'code') return null;
  const fenced = extractCodeFromMarkdown(response);
  if (!fenced && hasFiles) return null;
  const content = fenced ? describeCode(fenced) : describeProse(response);
  return content.code && (isAskedFor || isRenderableArtifactType(content.type))
    ? ofMessage(id, content)
    : null;
}

/** The artifact, else the text as a document. */
export function canvasOpenFallback(
  artifact: CanvasArtifact | null,
  id: string,
  text: string,
  suppress = false,
) {
  const code = text.trim();
  if (artifact || suppress || !code) return artifact;
  return ofMessage(id, { type: 'markdown', title: titleFromMarkdown(code), code, language: 'markdown' });
}
