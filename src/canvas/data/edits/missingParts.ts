import { countFenceLines } from '../extractCode';
import { normalizeLine } from './lineSearch';

export function looksLikeTruncatedBody(text: string): boolean {
  const body = text.trimEnd();
  const lastLine = body.slice(body.lastIndexOf('\n') + 1).trim();
  if (lastLine === '...' || lastLine === '…') return true;
  if (/^(?:<!--.*-->|\/\*.*\*\/)$/.test(lastLine) && /unchanged|omitted|rest of/i.test(lastLine)) return true;
  if (/^\(.*\)$/.test(lastLine) && /(?:rest|remainder) of the (?:document|file|code)/i.test(lastLine))
    return true;
  if (lacksItsEnd(body)) return true;
  return !HTML_PAGE.test(body) && /[,\-\p{L}\p{N}]/u.test(body.slice(-1));
}

const HTML_PAGE = /<html[\s>]/i;

/** A fence or a page is opened, and never closed. */
export const lacksItsEnd = (text: string) =>
  countFenceLines(text) % 2 === 1 ||
  (HTML_PAGE.test(text) &&
    (!/<\/html>/i.test(text) || (/<body[\s>]/i.test(text) && !/<\/body>/i.test(text))));

/** Whether a line stands for others, as in "[... rest of the letter unchanged ...]". One of the old text's own doesn't. */
export function leavesSomethingOut(text: string, oldText: string): boolean {
  const lines = text.split('\n');
  const standIns = lines.filter((line, index) => isStandIn(line, lines[index - 1]));
  const own = new Set(oldText.split('\n').map(normalizeLine));
  return standIns.some((line) => !own.has(normalizeLine(line))) || hasNoteForLines(text, oldText);
}

const linesOf = (text: string) => text.split('\n').map(normalizeLine).filter(Boolean);

/** More than is new must be gone around a note: so many lines, or a paragraph that is long beside it. */
const isMuchLess = (added: string[], gone: string[]) =>
  gone.length >= added.length + 2 ||
  gone.join('').length >= Math.max(LONG_PARAGRAPH, 3 * added.join('').length);
const LONG_PARAGRAPH = 150;

/** In whatever language it says so: a note of its own stands where the old text had several lines. */
function hasNoteForLines(text: string, oldText: string): boolean {
  const lines = linesOf(text);
  const notes = lines.map((line) => {
    const note = onlyCell(line);
    if ((IN_BRACKETS.test(note) && !TO_FILL_IN.test(note)) || GOES_ON.test(note)) return 'of any lines';
    return ALL_COMMENT.test(note) && 'of lines below it';
  });
  if (!notes.some(Boolean)) return false;
  const old = linesOf(oldText);
  const known = new Set(old);
  const [above, below] = [placesIn(old, lines), placesIn([...old].reverse(), [...lines].reverse()).reverse()];
  // Many notes may stand between the same two old lines.
  let looked = '';
  // The nearest old lines around it.
  let [before, after] = [-1, 0];
  return lines.some((line, index) => {
    if ((above[index - 1] ?? -1) >= 0) before = index - 1;
    while (after <= index || (below[after] ?? 0) < 0) after++;
    if (!notes[index] || known.has(line)) return false;
    // A comment on new code has that code below it, and a heading its text.
    if (after > index + 1 && notes[index] !== 'of any lines') return false;
    const between = `${before} ${after}`;
    if (between === looked) return false;
    looked = between;
    const gone = old.slice((above[before] ?? -1) + 1, Math.max(0, old.length - 1 - (below[after] ?? -1)));
    return isMuchLess(lines.slice(before + 1, after), gone);
  });
}

/** Where each line stands in the old text, as far as they come in the same order there; -1 for a new one. */
function placesIn(old: string[], lines: string[]) {
  let last = -1;
  const known = new Set(old);
  return lines.map((line) => {
    const place = known.has(line) ? old.indexOf(line, last + 1) : -1;
    if (place >= 0) last = place;
    return place;
  });
}

const LONGEST_LINE = 300;
const MAY_BE_NOTE =
  /\.{3}|[…⋮✂]|・{3}|\. \.|unchanged|omitted|rest of|remainder of|existing|remaining|\bsame\b/i;

function isStandIn(line: string, before = '') {
  if (!MAY_BE_NOTE.test(line) || line.length > LONGEST_LINE) return false;
  if (ONLY_DOTS.test(bare(line.replace(/<[^<>]*>/g, ' ')))) return !isPythonStub(line, before);
  const [text = '', ...others] = cellsOf(line);
  if (others.length === 0 && STARTS_AND_ENDS_WITH_DOTS.test(text) && LEFT_PARTS.test(text)) return true;

  const note = (BRACKETS.exec(text)?.[1] ?? COMMENT.exec(line)?.[1] ?? BODY.exec(line)?.[1])?.trim();
  if (note === undefined) return false;
  return (
    DOTS.test(note) ||
    /^(?:\.{3}|…)\s/.test(note) ||
    STARTS_AND_ENDS_WITH_DOTS.test(note) ||
    NOTES.some((pattern) => pattern.test(note))
  );
}

/** Without what markdown puts around a line, and a comment around brackets. */
const bare = (text: string) =>
  text
    .replace(/^(?:[\s>*_]|[-+]\s|\d+[.)]\s)+|(?<![\s*_])[\s*_]+$/g, '')
    .replace(/^(?:\/\/|\{?\/\*|<!--|#|--|%|;)\s*(?=[[(])|(?<=[\])])\s*(?:\*\/\}?|-->)$/g, '');

const cellsOf = (line: string) => line.split('|').map(bare).filter(Boolean);

/** The text of a line, or of the one cell that a table's row has filled. */
function onlyCell(line: string) {
  if (!line.startsWith('|')) return bare(line);
  const [text = '', ...others] = cellsOf(line);
  return others.length === 0 ? text : '';
}

/** "def area(self): ..." over two lines: a body that is meant so. */
const isPythonStub = (line: string, before: string) =>
  /^\s+\.{3}\s*$/.test(line) && /(?::|""")\s*$/.test(before);

const DOTS = /^(?:\.{3}|…)$/;
/** Also as the cells of a table, or of a CSV. A line to sign on has more of them. */
const ONLY_DOTS =
  /^(?:[^\p{L}\p{N}.…⋮✂]*(?:(?:\.{3}|[…⋮✂])(?![.…])|\. \. \.(?! \.)))+[^\p{L}\p{N}.…⋮✂]*$|^・{3,6}$/u;
const STARTS_AND_ENDS_WITH_DOTS = /^(?:\.{3}|…).*(?:\.{3}|…)$/;
const BRACKETS = /^[[(](.*)[\])]$/;
/** Or between dashes, as "—snip—". */
const IN_BRACKETS = /^(?:[[(（［〈][^[\](){}=]*[\])）］〉][.,;。]?|([-–—~〜]{1,9})(?![-–—~〜])[^|=]*\1)$/;
/** "[Your Name]" */
const TO_FILL_IN =
  /(?:name|date|datum|address|adresse|signature|unterschrift|number|नाम|तारीख|मिति|पता|ठेगाना|নাম|তারিখ|ঠিকানা|名|名前|日付|住所)[\])）］]$/i;
const ALL_COMMENT = /^(?:\/\/|\/\*|\{\/\*|<!--|#+\s|--\s|%+\s|;+\s|\.{3}|…|【)/;
const COMMENT = /(?:^|[\s{])(?:\/\/+|\/\*+|<!--|#+(?=\s)|--(?=\s)|%+(?=\s)|;+(?=\s))(.*?)(?:\*+\/.*|-->.*)?$/;
/** "function load() { ... }", '"crew": [ ... ],' */
const BODY = /(?:(?:\)|=>|^[^`{}[(]+)\s*\{|[:=]\s*\[)\s*(\.{3}|…)\s*(?:\}|\][,;]?$)/;

const PARTS =
  '(?:code|file|document|text|page|program|script|letter|component|functions?|methods?|class|styles?|sections?|' +
  'content|implementation|logic|paragraphs?|body|imports?|items?|rows?|entries|list|table|chapters?|days)';
const LEFT_PARTS = /\b(?:existing|rest|remainder|remaining|previous|other|unchanged|omitted|same)\b/i;
const NOTES = [
  `(?:the |your )?(?:rest|remainder) of (?:the |your |this )?${PARTS}\\b.*`,
  `(?:the |your )?(?:existing|previous|remaining) code(?: (?:goes )?here)?`,
  `(?:the |your |all )?(?:existing|previous|original|remaining|other) (?:\\w+ )?${PARTS} .*(?:unchanged|omitted|(?:the )?same|as before|as is|as above|here)`,
  `(?!.*\\b(?:if|when|while|unless|until|keeps?|leaves?|returns?)\\b)(?:.*\\b${PARTS}\\b.* )?(?:unchanged|omitted)(?: for brevity)?`,
  'same(?: as (?:before|above))?',
  `(?:the )?same ${PARTS} as before`,
].map((pattern) => new RegExp(`^${pattern}[.!)\\s]*$`, 'i'));

/** What says without brackets that there was more. */
const GOES_ON = new RegExp(
  `^(?:${[
    'and so (?:on|forth)',
    'etc',
    '(?:the )?(?:rest|remainder)(?: of (?:the|your|this) \\w+)?(?: is| stays| remains)? (?:the same|unchanged|as (?:before|is|it was))',
    'usw',
    'und so weiter',
    '(?:der )?rest(?: de[rs] \\w+)?(?: ist| bleibt)? (?:gleich|unverändert|wie (?:bisher|zuvor|gehabt))',
    '(?:बाकी|बाँकी|বাকি|বাকিটা) (?:\\S+ ){0,2}(?:वही|वैसा ही|पहले जैसा|उस्तै|उही|একই|আগের মতোই?)(?: \\S+)?',
    '(?:इत्यादि|आदि|ইত্যাদি)',
    '以下(?:同じ|同様|省略)',
  ].join('|')})[.…!।。]*$`,
  'i',
);
