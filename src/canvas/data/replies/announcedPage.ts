import { answerOf } from '@/chat/messages/data/content/workings';
import { extractArtifactTitle } from '../artifactTitle';
import { extractMarkdownFencedCodeBlocks } from '../fencedCodeBlocks';
import { parseCanvasOpen } from './canvasOpenMarker';
import { isPage } from './mayOpen';

/** The page that a reply announces, and whose source it holds. */
export function findAnnouncedPage(content: string) {
  const document = /\[CANVAS_OPEN/i.test(content) ? parseCanvasOpen(answerOf(content)) : null;
  if (!document?.body || !isPage(document.type)) return null;
  const { type, title, language, body } = document;
  return { type, title: title ?? extractArtifactTitle(language, body, type), body };
}

/** What a reply says before and behind a page: its source, as it is read, stands at the end if it isn't found. */
export function textsAround({ body }: { body: string }, text: string) {
  const source = extractMarkdownFencedCodeBlocks(text).find(
    ({ code }) => code.includes(body) || body.startsWith(code),
  );
  return source ? [text.slice(0, source.start), text.slice(source.end)] : [text];
}
