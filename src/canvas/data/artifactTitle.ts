/*
 * Finds a title for a piece of code or a markdown text. `describeCode` first detects the type,
 * then `extractArtifactTitle` runs the search that TITLES holds for it, and an empty result gives
 * way to the capitalised language label. `titleFromMarkdown` needs no type and only accepts a
 * level-one heading. Both routes clean headings with `stripInlineMarkdownDecoration`.
 */
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { markdownParser } from '@/markdown/data/markdownParser';
import { type ArtifactType, detectArtifactType } from './artifactType';
import { type ExtractedCode, withoutCode } from './extractCode';

/**
 * Lookups are case-sensitive, so "gitgraph" and "gitGraph" each need an entry.
 */
const MERMAID_DIAGRAM_TITLES = new Map([
  ['graph', 'Flowchart'],
  ['flowchart', 'Flowchart'],
  ['sequencediagram', 'Sequence Diagram'],
  ['sequenceDiagram', 'Sequence Diagram'],
  ['sequence', 'Sequence Diagram'],
  ['classDiagram', 'Class Diagram'],
  ['stateDiagram', 'State Diagram'],
  ['erDiagram', 'ER Diagram'],
  ['gantt', 'Gantt Chart'],
  ['pie', 'Pie Chart'],
  ['gitgraph', 'Git Graph'],
  ['gitGraph', 'Git Graph'],
  ['mindmap', 'Mind Map'],
  ['timeline', 'Timeline'],
]);

const firstGroup = (pattern: RegExp, code: string) => pattern.exec(code)?.[1]?.trim();

/** Decodes entities such as "&amp;". */
const titleElement = (code: string) =>
  markdownParser.utils.unescapeAll(firstGroup(/<title\b[^<>]*>(.{0,1000}?)<\/title>/i, code) ?? '');

/**
 * A capitalised name wins even if it comes later: "function load() {} class Page {}" gives "Page".
 */
const declaredName = (code: string) =>
  firstGroup(/(?:function|const|class)\s+([A-Z][A-Za-z\d]*)/, code) ??
  firstGroup(/(?:function|def|fn|func)\s+([A-Za-z_]\w*)/, code);

const TITLES: Record<ArtifactType, (code: string) => string | undefined> = {
  html: titleElement,
  svg: (code) => titleElement(code) || 'SVG',
  // "stateDiagram-v2" is also a "State Diagram".
  mermaid: (code) =>
    MERMAID_DIAGRAM_TITLES.get(firstGroup(/^\s*([^\s{(]*)/, code)?.replace(/-v2$/i, '') ?? '') ?? 'Diagram',
  markdown: (code) =>
    stripInlineMarkdownDecoration(firstGroup(/^#{1,3}\s+(.+)/m, withoutCode(code)) ?? '') || 'Markdown',
  python(code) {
    const name = firstGroup(/def\s+([A-Za-z_]\w*)/, code);
    // If the first function is `__init__`, the class name says more: "class Cart:" followed by
    // "def __init__(self):" gives "Cart". Only the first `def` is examined, so with "def
    // add(self):" in its place the title is "add".
    return (name !== '__init__' && name) || (firstGroup(/class\s+([A-Z][A-Za-z\d]*)/, code) ?? 'Python');
  },
  javascript: (code) => firstGroup(/(?:function|const|let|var)\s+([A-Za-z_]\w*)/, code) ?? 'JavaScript',
  react: declaredName,
  code: declaredName,
};

/** Returns a title from the code, such as a page's <title>, or else the name of the type or language. */
export function extractArtifactTitle(language: string | undefined, code: string, type: ArtifactType): string {
  const label = language?.trim() || 'code';
  // `||` rather than `??`, because `titleElement` returns an empty string for a page without a
  // title. With the label "html", such a page is called "Html".
  return TITLES[type](code) || label.charAt(0).toUpperCase() + label.slice(1);
}

export function describeCode({ code, language }: Pick<ExtractedCode, 'code'> & { language?: string }) {
  const type = detectArtifactType(language, code);
  return { type, title: extractArtifactTitle(language, code, type), code, language: language || undefined };
}

export const titleFromMarkdown = (text: string) =>
  stripInlineMarkdownDecoration(firstGroup(/^#\s+(.+)/m, withoutCode(text)) ?? '') ||
  currentIosUiText(chatTexts, 'Document');

/**
 * The text inside a pair may not begin or end with a space, so "2 * 3 * 4" keeps its asterisks.
 * Single underscores also need a space or an end of the text around them, which preserves
 * "my_file_name".
 */
const DECORATIONS: [RegExp, string][] = [
  [/\*\*(\S|\S[^*]*\S)\*\*/g, '$1'],
  [/__(\S|\S[^_]*\S)__/g, '$1'],
  [/\*(\S|\S[^*]*\S)\*/g, '$1'],
  [/(^|\s)_(\S|\S[^_]*\S)_(?=\s|$)/g, '$1$2'],
  [/`([^`]+)`/g, '$1'],
  [/~~(\S|\S[^~]*\S)~~/g, '$1'],
  [/^#{1,6}\s+/, ''],
];

/** Formatting may be nested, as in "**_Plan_**", so this takes several passes. */
export function stripInlineMarkdownDecoration(text: string): string {
  let plain = text;
  // "**a *b* c**" becomes "**a b c**" in the first pass, as the bold pattern allows no asterisk
  // inside, and "a b c" in the second.
  for (let pass = 0; pass < 4; pass++)
    for (const [decoration, inner] of DECORATIONS) plain = plain.replace(decoration, inner);
  return plain.trim();
}
