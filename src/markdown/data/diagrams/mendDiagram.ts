/*
 * Models write diagrams by heart. "A[User (browser)]", "Ask: 1; 2" and "Rent: 45%" are plain enough for a reader, but
 * the library refuses them, or leaves a part out.
 */

type Mend = (diagram: string) => string;

/** "#59;" is how the library writes a semicolon in a text. */
const byNumber = (text: string, signs: RegExp) => text.replace(signs, (sign) => `#${sign.codePointAt(0)};`);

const quote = (text: string) => (/^\s*"[^"]*"\s*$/.test(text) ? text : `"${byNumber(text.trim(), /"/g)}"`);

/** What stands around the text of a box, by its shape. */
const SHAPES = '[[ ]],[( )],([ ]),((( ))),(( )),{{ }},[/ /],[/ \\],[\\ \\],[\\ /],[ ],( ),{ }'
  .split(',')
  .map((brackets) => brackets.split(' ') as [string, string]);
const inRegExp = (text: string) => text.replace(/\W/g, '\\$&');
const anyShape = SHAPES.map(([open, close]) => `${inRegExp(open)}.{1,300}?${inRegExp(close)}`).join('|');
/** Behind its name, and as far as the next arrow or the end of the line. */
const BOX = new RegExp(`(?<=[\\p{L}\\p{M}\\p{N}_])(?:${anyShape})(?=\\s*(?:$|[;&<→—–=.~-]|:::))`, 'gmu');

function quoteBox(box: string) {
  const shape = SHAPES.find(([open, close]) => box.startsWith(open) && box.endsWith(close));
  const [open, close] = shape ?? ['', ''];
  return open + quote(box.slice(open.length, box.length - close.length)) + close;
}

const mendFlowchart: Mend = (diagram) =>
  diagram
    // Remarks need a line of their own, and begin with "%%".
    .replace(/(?:[ \t]+(?:%%|\/\/)|^\s*#)[ \t].*$/gm, '')
    .replace(BOX, quoteBox)
    .replace(/"[^"\n]*"|\|([^|\n]+)\|/g, (part, text) => (text ? `|${quote(text)}|` : part))
    .replace(/(?<=^\s*subgraph +)[^\s"[][^"[\n]*\([^"[\n]*$/gm, quote)
    .replace(/"[^"\n]*"|[—–]+-*>|→|(?<=\s)->(?=[\s|])/g, (part) => (part.startsWith('"') ? part : '-->'))
    // "end" ends a group of boxes, and can't be one.
    .replace(/(?<=[->|] *)end\b/g, 'End');

/** Of "In progress" only the first word would be the state. */
const mendStates: Mend = (diagram) =>
  diagram
    .replace(/(?<=^[^:\n]*:).+/gm, (text) => byNumber(text, /:|(?<!#\w+);(?!\s*$)/g))
    .replace(/^[^:"\n]*-->[^:"\n]*/gm, (arrow) => byNumber(arrow, /(?<=[^\s>]) (?=[^\s:-])/g));

/** "+name(): string" would get a second colon, and "List<Dog>" lose its dogs. */
const mendClasses: Mend = (line) =>
  /--|\.\./.test(line)
    ? line
    : line
        .replace(/(?<=\w)<\w[^<>]*<[^<>]*>[^<>]*>/g, (nested) => byNumber(nested, /[<>]/g))
        .replace(/(?<=\w)<(\w[\w, ]*)>/g, '~$1~')
        .replace(/\)\s*:\s*(?=[\w~[])/, ') ')
        .replace(/^\s*(\w+)\s*:\s*([^:\s][^:]*:.*)$/, 'class $1 {\n$2\n}');

/** A "#" would begin a remark, and a ";" the next line. */
const mendSigns: Mend = (line) => byNumber(line, /(?<!#\w{2,});(?!\s*$)|#(?!\w{2,};)/g);

/** All that is written with a blank or a sign needs quotes. */
const mendAxis: Mend = (line) =>
  line
    .replace(/(?<=^\s*title +)[^"\s].*$/, quote)
    .replace(/(?<=^\s*[xy]-axis +)(?![-\d.]+ *-->)[^"\s[][^"[\n]*?(?=\s*(?:\[|[-\d.]+ *-->|$))/, quote);

const mends: Record<string, { mend: Mend; isFirst?: true } | undefined> = {
  flowchart: { mend: mendFlowchart },
  graph: { mend: mendFlowchart },
  sequenceDiagram: {
    isFirst: true,
    mend: (diagram) => diagram.replace(/(?<=^[^:\n]*:).+/gm, mendSigns),
  },
  mindmap: {
    isFirst: true,
    // Right behind a word they would be the shape of its box.
    mend: (diagram) =>
      diagram.replace(/^\s*[^\s"([{)][^"([{)\n]* [([{].*$/gm, (line) => byNumber(line, /[()[\]{}]/g)),
  },
  'stateDiagram-v2': { isFirst: true, mend: mendStates },
  classDiagram: { isFirst: true, mend: mendClasses },
  stateDiagram: { isFirst: true, mend: mendStates },
  erDiagram: {
    isFirst: true,
    mend: (diagram) =>
      diagram
        .replace(/(?<=^[^:\n]*: *)[^\s"].*$/gm, quote)
        // The size of "decimal(10,2) price" becomes a remark.
        .replace(
          /^(\s*\w+(?: \w+)?)(\([^)\n]*,[^)\n]*\))([^"\n]*)(?:"(.*)")?$/gm,
          (_, type, size, name, remark = '') =>
            `${type}${name} "${`${size} ${remark}`.replaceAll('"', "'").trim()}"`,
        )
        .replace(
          /(?<=^\s*\S+ \S+(?: [PFU]K,?)*) +((?:NOT NULL|UNIQUE|DEFAULT|AUTO_INCREMENT)\b[^"\n]*)$/gm,
          ' "$1"',
        ),
  },
  pie: {
    mend: (diagram) =>
      diagram.replace(
        /^(?!\s*title\b)\s*("[^"\n]*"|[^\s:][^:\n]*?)\s*:\s*[^\d\s]{0,3}([\d.,]+)[^\d\n]{0,12}$/gm,
        (_, name, value) => `${quote(name)} : ${value.replace(/,(?=\d{3})/g, '').replace(',', '.')}`,
      ),
  },
  quadrantChart: {
    mend: (diagram) =>
      diagram
        .replace(/(?<=^\s*)[^\s":][^":\n]*(?=:\s*\[)/gm, quote)
        .replace(/(?<=^\s*quadrant-\d +)[^"\s].*$/gm, quote)
        .replace(/(?<=^\s*[xy]-axis +|--> *)(?!-->)[^"\s].*?(?=\s*(?:-->|$))/gm, quote),
  },
  'xychart-beta': { isFirst: true, mend: mendAxis },
  'sankey-beta': { mend: (line) => line.trim() },
  // "9:30" is one text, and not two.
  timeline: { isFirst: true, mend: (line) => byNumber(mendSigns(line), /(?<=\d):(?=\d\d)/g) },
  gantt: { isFirst: true, mend: mendSigns },
  journey: { isFirst: true, mend: mendSigns },
};

/** The "<id>" of "GET /users/<id>" would be taken for a tag, and left out. */
const NO_TAG =
  /<(?=\/?[a-z][^<>\n]*>)(?!\/?(?:br|[abipsu]|em|strong|su[bp]|small|code|pre|span|div|center|font|img|[uo]l|li|h[1-6r])\b)/gi;
const DRAWS_TAGS = /^(?:flowchart|graph|mindmap|stateDiagram|stateDiagram-v2)$/;

/** What a diagram says of its colours and links stays as it is. */
const HEAD = /^\s*---\n[\s\S]*?\n---\n/;
const LOOKS = /^\s*(?:%%|(?:classDef|style|linkStyle|click)\s)/;

/** No text of a diagram is as long, and reading it would hold up the app. */
const LONGEST_LINE = 2000;

function mendText(diagram: string, mend: Mend) {
  const [head = ''] = HEAD.exec(diagram) ?? [];
  const lines = diagram.slice(head.length).split('\n');
  const stays = (line: string) => line.length > LONGEST_LINE || LOOKS.test(line);
  return head + lines.map((line) => (stays(line) ? line : mend(line))).join('\n');
}

/** As newer versions of the library call them. */
const NEW_NAMES = /^(\s*(?:xychart|sankey|block))(?=\s)/;

/** What the library is to draw, and what instead if it refuses: the diagram as it is written, and as it is meant. */
export function diagramSources(given: string): [string, string] {
  const diagram = given.replace(NEW_NAMES, '$1-beta');
  const kind = /^\s*([\w-]+)/.exec(diagram.replace(/^---\n[\s\S]*?\n---|^[ \t]*%%.*$/gm, ''))?.[1] ?? '';
  const { mend, isFirst } = (Object.hasOwn(mends, kind) && mends[kind]) || {};
  const written = DRAWS_TAGS.test(kind) ? mendText(diagram, (line) => line.replace(NO_TAG, '#60;')) : diagram;
  const mended = mend ? mendText(written, mend) : written;
  return isFirst ? [mended, written] : [written, mended];
}
