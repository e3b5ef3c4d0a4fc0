import { findFencedCode } from '@/markdown/data/fencedCode';

/** Code that a reply announces for the canvas, such as "[CANVAS_OPEN html]<!doctype html>…", without a fence. */
export type AnnouncedCode = { start: number; end: number; language: string };

const OPENING = /\[CANVAS_OPEN(?!\w)[\s:]*(?:type\s*=\s*["']?)?([a-z]+)(?=[\s"'\]])(?!\s*=)[^\]]*\]\s*/gi;
const END = /\s*(?:\[\/?CANVAS_OPEN|$(?![\s\S]))/gi;

const MARKUP = /^<[a-z!?]/i;
const STATEMENT =
  /^(?:import|export|from|const|let|var|function|async|class|interface|type|enum|def|if|for|print|package|using|select|create)\b|^(?:[#@{[(<]|\/[/*]|"""|'''|"use )|^[\w.]+(?: ?=|\()/i;
const ANYTHING = /^\S/;

/** How it begins. Anything else is a sentence that leads to the code. */
const beginnings: Record<string, RegExp | undefined> = {
  ...Object.fromEntries(['html', 'svg', 'xml'].map((language) => [language, MARKUP])),
  ...Object.fromEntries(['csv', 'tsv', 'mermaid'].map((language) => [language, ANYTHING])),
};
const PROSE = ['markdown', 'md', 'title', 'text', 'document', 'doc', 'lang', 'language'];

export function findAnnouncedCode(text: string): AnnouncedCode[] {
  if (!/\[CANVAS_OPEN/i.test(text)) return [];
  const fences = findFencedCode(text);
  const found: AnnouncedCode[] = [];
  for (const { 0: tag, 1: word = '', index } of text.matchAll(OPENING)) {
    const language = word.toLowerCase();
    const start = index + tag.length;
    const isInCode = fences.some((fence) => fence.start < index && index < fence.end);
    const begins = Object.hasOwn(beginnings, language) ? beginnings[language] : STATEMENT;
    if (isInCode || PROSE.includes(language) || !begins?.test(text.slice(start, start + 40))) continue;
    END.lastIndex = start;
    const end = END.exec(text)?.index ?? text.length;
    const pageEnd = text.slice(start, end).search(/<\/html>/i);
    found.push({ start, end: pageEnd < 0 ? end : start + pageEnd + '</html>'.length, language });
  }
  return found;
}

/** Puts it into a fence, or it would be read as prose. */
export function fenceAnnouncedCode(text: string): string {
  let fenced = '';
  let position = 0;
  for (const { start, end, language } of findAnnouncedCode(text)) {
    const code = text.slice(start, end);
    const longest = Math.max(2, ...(code.match(/`{3,}/g) ?? []).map(({ length }) => length));
    const fence = '`'.repeat(longest + 1);
    const isOpen = end === text.length;
    fenced += `${text.slice(position, start)}\n\n${fence}${language}\n${code}${isOpen ? '' : `\n${fence}\n\n`}`;
    position = end;
  }
  return fenced + text.slice(position);
}
