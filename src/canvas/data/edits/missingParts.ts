import { countFenceLines } from '../extractCode';
import { normalizeLine } from './lineSearch';

export function looksLikeTruncatedBody(text: string): boolean {
  const body = text.trimEnd();
  const lastLine = body.slice(body.lastIndexOf('\n') + 1).trim();
  if (lastLine === '...' || lastLine === '…') return true;
  if (/^(?:<!--.*-->|\/\*.*\*\/)$/.test(lastLine) && /unchanged|omitted|rest of/i.test(lastLine)) return true;
  if (/^\(.*\)$/.test(lastLine) && /(?:rest|remainder) of the (?:document|file|code)/i.test(lastLine))
    return true;
  if (countFenceLines(body) % 2 === 1) return true;

  if (/<html[\s>]/i.test(body))
    return !/<\/html>/i.test(body) || (/<body[\s>]/i.test(body) && !/<\/body>/i.test(body));
  return /[,\-\p{L}\p{N}]/u.test(body.slice(-1));
}

/** Whether a line stands for others, as in "[... rest of the letter unchanged ...]". One of the old text's own doesn't. */
export function leavesSomethingOut(text: string, oldText: string): boolean {
  const lines = text.split('\n');
  const standIns = lines.filter((line, index) => isStandIn(line, lines[index - 1]));
  if (standIns.length === 0) return false;
  const own = new Set(oldText.split('\n').map(normalizeLine));
  return standIns.some((line) => !own.has(normalizeLine(line)));
}

const LONGEST_LINE = 300;
const MAY_BE_NOTE = /\.{3}|…|unchanged|omitted|rest of|remainder of|existing|remaining|same as/i;

function isStandIn(line: string, before = '') {
  if (!MAY_BE_NOTE.test(line) || line.length > LONGEST_LINE) return false;
  const cells = line.split('|').map(bare).filter(Boolean);
  if (cells.every((cell) => DOTS.test(cell))) return !isPythonStub(line, before);
  const [text = ''] = cells;
  if (cells.length === 1 && STARTS_AND_ENDS_WITH_DOTS.test(text) && LEFT_PARTS.test(text)) return true;

  const note = (BRACKETS.exec(text)?.[1] ?? COMMENT.exec(line)?.[1] ?? BODY.exec(line)?.[1])?.trim();
  if (note === undefined) return false;
  return (
    DOTS.test(note) ||
    /^(?:\.{3}|…)\s/.test(note) ||
    STARTS_AND_ENDS_WITH_DOTS.test(note) ||
    NOTES.some((pattern) => pattern.test(note))
  );
}

/** Without what markdown puts around a line. */
const bare = (text: string) => text.replace(/^(?:[\s>*_]|[-+]\s|\d+[.)]\s)+|[\s*_]+$/g, '');

/** "def area(self): ..." over two lines: a body that is meant so. */
const isPythonStub = (line: string, before: string) =>
  /^\s+\.{3}\s*$/.test(line) && /(?::|""")\s*$/.test(before);

const DOTS = /^(?:\.{3}|…)$/;
const STARTS_AND_ENDS_WITH_DOTS = /^(?:\.{3}|…).*(?:\.{3}|…)$/;
const BRACKETS = /^[[(](.*)[\])]$/;
const COMMENT = /(?:^|[\s{])(?:\/\/+|\/\*+|<!--|#+(?=\s)|--(?=\s)|%+(?=\s)|;+(?=\s))(.*?)(?:\*+\/.*|-->.*)?$/;
/** "function load() { ... }" */
const BODY = /(?:\)|=>|^[^`{}[(]+)\s*\{\s*(\.{3}|…)\s*\}/;

const PARTS =
  '(?:code|file|document|text|page|program|script|letter|component|functions?|methods?|class|styles?|sections?|' +
  'content|implementation|logic|paragraphs?|body|imports?|items?|rows?|entries|list|table|chapters?|days)';
const LEFT_PARTS = /\b(?:existing|rest|remainder|remaining|previous|other|unchanged|omitted|same)\b/i;
const NOTES = [
  `(?:the |your )?(?:rest|remainder) of (?:the |your |this )?${PARTS}\\b.*`,
  `(?:the |your )?(?:existing|previous|remaining) code(?: (?:goes )?here)?`,
  `(?:the |your |all )?(?:existing|previous|original|remaining|other) (?:\\w+ )?${PARTS} .*(?:unchanged|omitted|(?:the )?same|as before|as is|as above|here)`,
  `(?!.*\\b(?:if|when|while|unless|until|keeps?|leaves?|returns?)\\b)(?:.*\\b${PARTS}\\b.* )?(?:unchanged|omitted)(?: for brevity)?`,
  'same as (?:before|above)',
].map((pattern) => new RegExp(`^${pattern}[.!)\\s]*$`, 'i'));
