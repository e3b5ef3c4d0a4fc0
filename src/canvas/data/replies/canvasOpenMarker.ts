import { CANVAS_OPEN_TAG } from '@/turns/data/marks/canvasOpenTag';
import { type ArtifactType, isCodeLanguage } from '../artifactType';
import { upToLastBracket } from '../edits/editMarkers';
import {
  countFenceLines,
  findFencedDocument,
  unwrapMarkdownFence,
  withoutFenceAndIntro,
} from '../extractCode';

const CANVAS_OPEN_MAX_PREAMBLE_CHARS = 500;
const CANVAS_OPEN_MAX_PREAMBLE_LINES = 5;

const TYPE_WORDS: Record<ArtifactType, string[]> = {
  markdown: ['markdown', 'md'],
  html: ['html'],
  react: ['react', 'jsx', 'tsx'],
  svg: ['svg'],
  mermaid: ['mermaid'],
  javascript: ['javascript', 'js', 'typescript', 'ts'],
  python: ['python', 'py'],
  code: ['code'],
};

/** Languages without a type of their own, such as "csv", are "code". */
const normalizeType = (word: string): ArtifactType | undefined =>
  (Object.keys(TYPE_WORDS) as ArtifactType[]).find((type) => TYPE_WORDS[type].includes(word)) ??
  (isCodeLanguage(word) ? 'code' : undefined);

export type ParsedCanvasOpen = { type: ArtifactType; title?: string; language?: string; body: string };

/** Reads a document near the beginning of a reply: `[CANVAS_OPEN html title="Tides"]<h1>…[/CANVAS_OPEN]`. */
export function parseCanvasOpen(reply: string): ParsedCanvasOpen | null {
  const tags = openingTags(reply);
  const tag = tags.next().value;
  if (!tag || !isShortPreamble(reply.slice(0, tag.index))) return null;

  // The tag may also be written as `[CANVAS_OPEN: html]`.
  const attributeText = (tag[1] ?? '').trim().replace(/^:\s*/, '');
  const attributes = readAttributes(attributeText);
  const typeAttribute = attributes.get('type');
  const typeWord = (typeAttribute ?? attributeText.split(/\s/, 1)[0] ?? '').toLowerCase();
  // In `[CANVAS_OPEN title="Tides"]`, the first word names no type. The document is markdown then.
  const namedType = normalizeType(typeWord) ?? (typeAttribute ? undefined : 'markdown');
  if (!namedType) return null;

  // The document ends at its closing tag, or where the next one opens.
  const rest = reply.slice(tag.index + tag[0].length, tags.next().value?.index);
  const body = (rest.split(/\[\/CANVAS_OPEN\s*\]/i, 1)[0] ?? '').trim();
  // Some pages are announced without a type, or as markdown.
  const type = namedType === 'markdown' && HTML_DOCUMENT.test(body) ? 'html' : namedType;
  return {
    type,
    title: attributes.get('title'),
    language:
      attributes.get('lang') ??
      attributes.get('language') ??
      (type === 'code' && typeWord !== 'code' ? typeWord : undefined),
    body: type === 'markdown' ? unwrapDocument(body) : withoutFenceAndIntro(body, type),
  };
}

/** A tag inside a fence is only an example. */
function* openingTags(reply: string) {
  for (const tag of upToLastBracket(reply).matchAll(CANVAS_OPEN_TAG))
    if (countFenceLines(reply.slice(0, tag.index)) % 2 === 0) yield tag;
  return undefined;
}

const isShortPreamble = (text: string) =>
  text.length <= CANVAS_OPEN_MAX_PREAMBLE_CHARS &&
  text.split('\n').filter((line) => line.trim()).length <= CANVAS_OPEN_MAX_PREAMBLE_LINES;

/** Reads `title="Tides"`, `title='Tides'`, `title=“Tides”` and `title=Tides`. */
function readAttributes(text: string) {
  const attributes = new Map<string, string | undefined>();
  for (const [, key = '', double, single, curly, bare] of text.matchAll(
    /\b(\w+)\s*=\s*(?:"((?:\\"|[^"])*)"|'([^']*)'|“([^”]*)”|([^\s"'“]+))/g,
  )) {
    const value = double?.replace(/\\"/g, '"') ?? single ?? curly ?? bare;
    attributes.set(key.toLowerCase(), value?.trim() || undefined);
  }
  return attributes;
}

// Such as `<!doctype html`, `<head>` or `<div class="page">`.
const HTML_DOCUMENT =
  /^(?:<!doctype\s+html|<(?:html|head|style)[\s>]|<div[^>]*\bclass\s*=\s*["'][^"']*\bpage\b)/i;

const unwrapDocument = (body: string) => unwrapMarkdownFence(body) ?? findFencedDocument(body) ?? body;
