import type { Node } from '@tiptap/pm/model';
import { VERBATIM } from './extensions';

const onOneLine = (text: string) => text.replace(/\s+/g, ' ').trim();

/** A reading without its marks, each of which stands between two characters that no text has. */
export const unmarked = (reading: string) => reading.replace(/\uE000[^\uE000]*\uE000/g, '');

/**
 * What a reader sees of a block, as a text to compare. Spaces, empty lines and marks on signs don't count, and a formula
 * that was typed is the same as one that was read. A tag of HTML isn't: it doesn't show.
 */
export function readingOf(node: Node): string {
  // To markdown, the first row is the header.
  const name = node.type.name.replace('tableHeader', 'tableCell');
  const { language, level, checked } = node.attrs;
  if (name === 'codeBlock' && !(language === VERBATIM && !node.textContent.startsWith('<')))
    return `code ${language}(${node.textContent})`;
  // Markdown has one line for a cell.
  const isLine = node.isTextblock || name === 'tableCell';
  const inside = isLine ? onOneLine(readLine(node)) : node.children.map(readingOf).join('');
  if (!inside && node.isTextblock) return '';
  return `${name === 'codeBlock' ? 'paragraph' : name}${level ?? ''}${checked ?? ''}(${inside})`;
}

function readLine(line: Node) {
  let reading = '';
  let before = '';
  line.descendants(({ type, text, marks, attrs }) => {
    const isTag = marks.some((mark) => mark.type.name === 'verbatim') && text?.startsWith('<');
    if (type.name === 'image') reading += `<image ${attrs.src} ${attrs.alt} ${attrs.title}>`;
    else if (!text || (isTag && /^<br/i.test(text))) reading += ' ';
    else if (isTag) reading += `<tag ${text}>`;
    else {
      const seen = marks.filter((mark) => mark.type.name !== 'verbatim');
      const key = seen.map((mark) => `${mark.type.name} ${mark.attrs.href ?? ''}`).join();
      reading += text.replace(/[\p{L}\p{N}]/u, (first) =>
        key === before ? first : `\uE000${key}\uE000${first}`,
      );
      if (/[\p{L}\p{N}]/u.test(text)) before = key;
    }
  });
  return reading;
}
