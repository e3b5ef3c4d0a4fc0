/** A source that a citation such as "[2]" opens. */
export type CitedSource = { index: number; url: string };

export type CitationTextPart = {
  type: 'text' | 'citation';
  content: string;
  /** The numbers of the cited sources. */
  numbers?: number[];
};

/** Matches a citation such as "[2]" or "[1, 4]". */
export const INLINE_CITATION_PATTERN = /\[\d+(?:\s*,\s*\d+)*\]/;

export function splitContentWithCitations(text: string): CitationTextPart[] {
  const parts: CitationTextPart[] = [];
  let position = 0;
  const addText = (end: number) => {
    if (end > position) parts.push({ type: 'text', content: text.slice(position, end) });
  };
  for (const { 0: content, index } of text.matchAll(new RegExp(INLINE_CITATION_PATTERN, 'g'))) {
    addText(index);
    const numbers = content.slice(1, -1).split(',').map(Number);
    parts.push({ type: 'citation', content, numbers });
    position = index + content.length;
  }
  addText(text.length);
  return parts;
}
