import type { Node } from '@tiptap/pm/model';
import { VERBATIM } from './extensions';

const collapseSpaces = (text: string) => text.replace(/\s+/g, ' ').trim();

/** Removes formatting such as "[bold ]" in the example below. */
export const withoutFormatting = (appearance: string) => appearance.replace(/\uE000[^\uE000]*\uE000/g, '');

/**
 * Describes what a block looks like, to check that its markdown reads the same. "# Hello **you** two" becomes
 * "heading1(Hello [bold ]you []two)", with U+E000 in place of "[" and "]". After the space comes a link's URL. Leaves
 * out extra spaces, empty lines and the formatting of punctuation.
 */
export function appearanceOf(node: Node): string {
  // In markdown, the first row is always the header.
  const name = node.type.name.replace('tableHeader', 'tableCell');
  const { language, level, checked } = node.attrs;
  // `VERBATIM` is markdown that the editor can't format. A formula or a footnote is visible as text, like a paragraph.
  // HTML isn't visible, nor is the URL of a link, as in "[1]: https://a.example".
  const isVisibleMarkdown = language === VERBATIM && !/^(?:<|\[(?!\^)[^\]]+\]:)/.test(node.textContent);
  if (name === 'codeBlock' && !isVisibleMarkdown) return `code ${language}(${node.textContent})`;
  // In markdown, a cell has a single line.
  const isLine = node.isTextblock || name === 'tableCell';
  const inside = isLine ? collapseSpaces(readLine(node)) : node.children.map(appearanceOf).join('');
  if (!inside && node.isTextblock) return '';
  return `${name === 'codeBlock' ? 'paragraph' : name}${level ?? ''}${checked ?? ''}(${inside})`;
}

function readLine(line: Node) {
  let appearance = '';
  let previousFormatting = '';
  line.descendants(({ type, text, marks, attrs }) => {
    const isTag = marks.some((mark) => mark.type.name === 'verbatim') && text?.startsWith('<');
    if (type.name === 'image') appearance += `<image ${attrs.src} ${attrs.alt ?? ''} ${attrs.title}>`;
    else if (!text || (isTag && /^<br/i.test(text))) appearance += ' ';
    else if (isTag) appearance += `<tag ${text}>`;
    else {
      const visibleMarks = marks.filter((mark) => mark.type.name !== 'verbatim');
      const formatting = visibleMarks.map((mark) => `${mark.type.name} ${mark.attrs.href ?? ''}`).join();
      // Notes the formatting only where it changes, before the first letter or digit.
      appearance += text.replace(/[\p{L}\p{N}]/u, (first) =>
        formatting === previousFormatting ? first : `\uE000${formatting}\uE000${first}`,
      );
      if (/[\p{L}\p{N}]/u.test(text)) previousFormatting = formatting;
    }
  });
  return appearance;
}
