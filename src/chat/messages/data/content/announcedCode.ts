/*
 * Finds code that stands in a reply without a fence, either after a canvas tag or as a bare HTML
 * page, and puts fences around it. `findAnnouncedCode` returns ranges sorted by their start. They
 * don't overlap, as a range ends at the next canvas tag at the latest and a page within a known
 * range is skipped. `fenceAnnouncedCode` relies on both when it copies the text piece by piece.
 */
import { findFencedCode } from '@/markdown/data/fencedCode';
import { attributesOf } from '@/turns/data/marks/canvasOpenTag';

/** Code that a reply announces for the canvas, such as "[CANVAS_OPEN html]<!doctype html>…", without a fence. */
export type AnnouncedCode = { start: number; end: number; language: string };

/**
 * The first group is the language, either bare or as the value of `type`. The lookaheads reject
 * the name of an attribute, such as `title` in `[CANVAS_OPEN title = "A"]`. The spaces after the
 * tag belong to the match, so the code starts at its first visible character.
 */
const OPENING = new RegExp(
  String.raw`\[CANVAS_OPEN(?!\w)[\s:]*(?:type\s*=\s*["']?)?([a-z]+)(?=[\s"'\]])(?!\s*=)${attributesOf(String.raw`[^\][]`)}\]\s*`,
  'gi',
);
/**
 * Needs the `g` flag, as `exec` would otherwise ignore the `lastIndex` that `codeEnd` sets and
 * find the tag before the code.
 */
const END = /\[\/?CANVAS_OPEN/gi;

/** A whole page that nobody announced. */
const PAGE = /^(?:<!doctype html|<html[\s>])/gim;

const MARKUP = /^<[a-z!?]/i;
/**
 * Accepts a keyword, a bracket, comment or quote, or an assignment or call: `x = 1` passes, "Here
 * is the page" doesn't.
 */
const STATEMENT =
  /^(?:import|export|from|const|let|var|function|async|class|interface|type|enum|def|if|for|print|package|using|select|create)\b|^(?:[#@{[(<]|\/[/*]|"""|'''|"use )|^[\w.]+(?: ?=|\()/i;
const ANYTHING = /^\S/;

/** How it begins. Anything else is a sentence that leads to the code. */
const beginnings: Record<string, RegExp | undefined> = {
  ...Object.fromEntries(['html', 'svg', 'xml'].map((language) => [language, MARKUP])),
  ...Object.fromEntries(['csv', 'tsv', 'mermaid'].map((language) => [language, ANYTHING])),
};
/**
 * What follows these words stays prose even if it looks like code: `# Title` would pass as a
 * `STATEMENT` because of its "#".
 */
const PROSE = ['markdown', 'md', 'title', 'text', 'document', 'doc', 'lang', 'language'];

export function findAnnouncedCode(text: string): AnnouncedCode[] {
  if (!/\[CANVAS_OPEN|^<!doctype html|^<html[\s>]/im.test(text)) return [];
  const fences = findFencedCode(text);
  const isInCode = (at: number) => fences.some(({ start, end }) => start <= at && at < end);
  const found: AnnouncedCode[] = [];
  for (const { 0: tag, 1: word = '', index } of text.matchAll(OPENING)) {
    const language = word.toLowerCase();
    const start = index + tag.length;
    // `hasOwn` keeps a word such as "constructor" from finding a property that every object
    // inherits, which has no `test` method.
    const begins = Object.hasOwn(beginnings, language) ? beginnings[language] : STATEMENT;
    // While nothing follows the tag yet, the slice is empty and no pattern matches, so the tag is
    // left alone until the code begins.
    const isCode = !PROSE.includes(language) && begins?.test(text.slice(start, start + 40));
    if (isCode && !isInCode(index)) found.push({ start, end: codeEnd(text, start), language });
  }
  for (const { index: start } of text.matchAll(PAGE)) {
    const isKnown = isInCode(start) || found.some((code) => code.start <= start && start < code.end);
    if (!isKnown) found.push({ start, end: codeEnd(text, start), language: 'html' });
  }
  return found.sort((a, b) => a.start - b.start);
}

function codeEnd(text: string, start: number) {
  END.lastIndex = start;
  const end = END.exec(text)?.index ?? text.length;
  const code = text.slice(start, end);
  const pageEnd = code.search(/<\/html>/i);
  if (pageEnd >= 0) return start + pageEnd + '</html>'.length;
  // Code that runs to the end of the text keeps its exact end, because `fenceAnnouncedCode`
  // compares it with `text.length`. Before a tag, the trailing space is left outside the code.
  return end === text.length ? end : start + code.trimEnd().length;
}

/** Puts it into a fence, or it would be read as prose. */
export function fenceAnnouncedCode(text: string): string {
  let fenced = '';
  let position = 0;
  for (const { start, end, language } of findAnnouncedCode(text)) {
    const code = text.slice(start, end);
    // The fence must be longer than any run of backticks in the code, or that run would close it:
    // code with three gets a fence of four, code without any gets three.
    const longest = Math.max(2, ...(code.match(/`{3,}/g) ?? []).map(({ length }) => length));
    const fence = '`'.repeat(longest + 1);
    // Code at the end of the text may still grow. Its fence stays open, which Markdown reads as
    // code up to the end.
    const isOpen = end === text.length;
    fenced += `${text.slice(position, start)}\n\n${fence}${language}\n${code}${isOpen ? '' : `\n${fence}\n\n`}`;
    position = end;
  }
  return fenced + text.slice(position);
}
