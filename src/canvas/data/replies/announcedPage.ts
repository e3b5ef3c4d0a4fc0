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

/** A reply's text as it is read, with something else where the page's source stands: at its end, if that isn't found. */
export function replaceSource(text: string, { body }: { body: string }, standIn: string) {
  const source = extractMarkdownFencedCodeBlocks(text).find(
    ({ code }) => code.includes(body) || body.startsWith(code),
  );
  const { start, end } = source ?? { start: text.length, end: text.length };
  return `${text.slice(0, start)}\n\n${standIn}\n\n${text.slice(end)}`.trim();
}
