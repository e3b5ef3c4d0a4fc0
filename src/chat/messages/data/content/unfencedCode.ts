import { isCodeLanguage } from '@/canvas/data/artifactType';
import { changeOutside, findFencedCode } from '@/markdown/data/fencedCode';
import { lookUp } from '@/services/parse';
import { CANVAS_OPEN_TAG } from '@/turns/data/marks/canvasOpenTag';
import { findJsonValueEnd } from '@/turns/data/marks/markerScanner';

/**
 * Code in a reply without a code fence: a document such as "[CANVAS_OPEN html]<!doctype html>…", a whole web page, or
 * JSON.
 */
export type UnfencedCode = { start: number; end: number; language: string };

// The attributes of a tag such as "[CANVAS_OPEN type="code" language="python"]".
const TYPE = /\btype\s*=\s*["'“]?([a-z]+)/i;
const LANGUAGE = /\blang(?:uage)?\s*=\s*["'“]?([\w#+]+)/i;
// Finds "html" in "[CANVAS_OPEN html]", but not "title" in "[CANVAS_OPEN title="Tides"]".
const FIRST_WORD = /^[\s:]*([a-z]+)(?![\w=]|\s*=)/i;
const NEXT_TAG = /\[\/?CANVAS_OPEN/gi;

/**
 * Matches the first line of JSON: only a bracket, with a value in the next line. If that is "url", the model has copied
 * a search result, which isn't code.
 */
const JSON_START = /([{[])[ \t\r]*\n(?=[ \t]*(?:"|[{[]\s*["{[\]}\d-]))(?![\s{]{0,40}"url")/;
const PAGE_OR_JSON = new RegExp(`^(?:<!doctype html|<html[\\s>]|${JSON_START.source})`, 'gim');

const MARKUP_START = /^<[a-z!?]/i;
const ANYTHING_BUT_FENCE = /^[^\s`~]/;
/**
 * Matches the beginning of code, but not of its introduction, such as "Here's the script:", "1. Setup", "**app.py**",
 * or any text that begins with a character outside of ASCII.
 */
const CODE_START = /^(?=\S)(?!\p{Lu}[\p{Ll}'’]*(?:[\s,!]|$)|\d+\.\s|[*`>]|[^ -~])/u;

/** How code without a fence has to begin, by type. */
const beginnings: Record<string, RegExp | undefined> = {
  ...Object.fromEntries(['html', 'svg', 'xml'].map((language) => [language, MARKUP_START])),
  ...Object.fromEntries(['csv', 'tsv', 'mermaid'].map((language) => [language, ANYTHING_BUT_FENCE])),
  ...Object.fromEntries(['code', 'react'].map((language) => [language, CODE_START])),
};
const beginningOf = (type: string) =>
  lookUp(beginnings, type) ?? (isCodeLanguage(type) ? CODE_START : undefined);

export function findUnfencedCode(text: string): UnfencedCode[] {
  const mayContainCode = /\[CANVAS_OPEN|^(?:<!doctype html|<html[\s>]|[{[]\s*$)/im.test(text);
  if (!mayContainCode) return [];
  const fences = findFencedCode(text);
  const isInFence = (at: number) => fences.some(({ start, end }) => start <= at && at < end);
  const found: UnfencedCode[] = [];
  // After the last "]", there is no complete tag, and searching for one would take quadratic time.
  const textUpToLastTag = text.slice(0, text.lastIndexOf(']') + 1);
  for (const { 0: tag, 1: attributes = '', index } of textUpToLastTag.matchAll(CANVAS_OPEN_TAG)) {
    const type = (TYPE.exec(attributes) ?? FIRST_WORD.exec(attributes))?.[1]?.toLowerCase() ?? '';
    const language = LANGUAGE.exec(attributes)?.[1]?.toLowerCase() ?? type;
    const start = index + tag.length + text.slice(index + tag.length).search(/\S|$/);
    if (beginningOf(type)?.test(text.slice(start, start + 40)) && !isInFence(index))
      found.push({ start, end: codeEnd(text, start), language });
  }
  // `jsonOpener` is undefined for a web page.
  for (const { 1: jsonOpener, index: start } of text.matchAll(PAGE_OR_JSON)) {
    const isAlreadyFound = isInFence(start) || found.some((code) => code.start <= start && start < code.end);
    if (isAlreadyFound) continue;
    const end = jsonOpener ? jsonEnd(text, start) : codeEnd(text, start);
    found.push({ start, end, language: jsonOpener ? 'json' : 'html' });
  }
  return found.sort((a, b) => a.start - b.start);
}

/** Invalid JSON ends at the next blank line. */
function jsonEnd(text: string, start: number) {
  const blankLine = text.indexOf('\n\n', start);
  const json = text.slice(start, blankLine < 0 ? text.length : blankLine);
  return start + (findJsonValueEnd(json, 0) ?? json.length);
}

/** Code ends after "</html>", or else before the next "[CANVAS_OPEN" or "[/CANVAS_OPEN". */
function codeEnd(text: string, start: number) {
  NEXT_TAG.lastIndex = start;
  const end = NEXT_TAG.exec(text)?.index ?? text.length;
  const code = text.slice(start, end);
  const pageEnd = code.search(/<\/html>/i);
  if (pageEnd >= 0) return start + pageEnd + '</html>'.length;
  // Blank lines before a tag don't belong to the code.
  return end === text.length ? end : start + code.trimEnd().length;
}

export const changeOutsideUnfencedCode = (text: string, change: (rest: string) => string) =>
  changeOutside(findUnfencedCode(text), text, change);

/** Without a fence, code would be read as prose. */
export function addMissingFences(text: string): string {
  let fenced = '';
  let position = 0;
  for (const { start, end, language } of findUnfencedCode(text)) {
    const code = text.slice(start, end);
    const longestFence = Math.max(2, ...(code.match(/`{3,}/g) ?? []).map(({ length }) => length));
    const fence = '`'.repeat(longestFence + 1);
    // The rest of the code may still arrive.
    const isOpen = end === text.length;
    fenced += `${text.slice(position, start)}\n\n${fence}${language}\n${code}${isOpen ? '' : `\n${fence}\n\n`}`;
    position = end;
  }
  return fenced + text.slice(position);
}
