import { fenceAround, findDocumentParts } from './extractCode';
import { extractMarkdownFencedCodeBlocks } from './fencedCodeBlocks';

/** Makes one block of a document that a reply gives in pieces. It stands where the first piece stood. */
export function mergeMarkdownFences(text: string): string {
  const [first, ...others] = findDocumentParts(extractMarkdownFencedCodeBlocks(text));
  if (!first || others.length === 0) return text;

  const document = [first, ...others].map(({ code }) => code).join('\n\n');
  const lineEnd = text[first.end - 1] === '\n' ? '\n' : '';
  const fence = fenceAround(document);
  let merged = `${text.slice(0, first.start)}${fence}markdown\n${document}\n${fence}${lineEnd}`;
  let position = first.end;
  for (const { start, end } of others) {
    merged += text.slice(position, start);
    position = end;
  }
  return merged + text.slice(position);
}
