import { finalAnswerOf } from '@/chat/messages/data/content/internalText';
import { extractArtifactTitle } from '../artifactTitle';
import { runsWhenOpened } from '../artifactType';
import { extractMarkdownFencedCodeBlocks } from '../fencedCodeBlocks';
import { parseCanvasOpen } from './canvasOpenMarker';

/** Returns the page that a reply announces with `[CANVAS_OPEN]`, if the reply contains its source. */
export function findAnnouncedPage(content: string) {
  const document = /\[CANVAS_OPEN/i.test(content) ? parseCanvasOpen(finalAnswerOf(content)) : null;
  if (!document?.body || !runsWhenOpened(document.type)) return null;
  const { type, title, language, body } = document;
  return { type, title: title ?? extractArtifactTitle(language, body, type), body };
}

/** Returns the texts of a reply before and after the source of its page, or the whole text if there is no source. */
export function textsAround({ body }: { body: string }, text: string) {
  const source = extractMarkdownFencedCodeBlocks(text).find(
    ({ code }) => code.includes(body) || body.startsWith(code),
  );
  return source ? [text.slice(0, source.start), text.slice(source.end)] : [text];
}
