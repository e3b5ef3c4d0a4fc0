/**
 * Corrects mistakes in Mermaid diagrams that the library would refuse or draw only in part:
 * A[User (browser)] → A["User (browser)"]
 */

type Fix = (line: string) => string;

/** Replaces characters with codes that the library understands: "#59;" is a semicolon. */
const encode = (text: string, signs: RegExp) => text.replace(signs, (sign) => `#${sign.codePointAt(0)};`);

const quote = (text: string) => (/^\s*"[^"]*"\s*$/.test(text) ? text : `"${encode(text.trim(), /"/g)}"`);

/** The brackets around the text of a box, which determine its shape. */
const SHAPES = '[[ ]],[( )],([ ]),((( ))),(( )),{{ }},[/ /],[/ \\],[\\ \\],[\\ /],[ ],( ),{ }'
  .split(',')
  .map((brackets) => brackets.split(' ') as [string, string]);
const escapeRegExp = (text: string) => text.replace(/\W/g, '\\$&');
const anyShape = SHAPES.map(([open, close]) => `${escapeRegExp(open)}.{1,300}?${escapeRegExp(close)}`).join(
  '|',
);
/** Matches "[User]" in "A[User] --> B": after a box's name, and before an arrow, a sign or the line's end. */
const BOX = new RegExp(`(?<=[\\p{L}\\p{M}\\p{N}_])(?:${anyShape})(?=\\s*(?:$|[;&<→—–=.~-]|:::))`, 'gmu');

function quoteBox(box: string) {
  const shape = SHAPES.find(([open, close]) => box.startsWith(open) && box.endsWith(close));
  const [open, close] = shape ?? ['', ''];
  return open + quote(box.slice(open.length, box.length - close.length)) + close;
}

const fixFlowchart: Fix = (line) =>
  line
    // Deletes comments after code, and those that begin with "#". The library only accepts whole lines with "%%".
    .replace(/(?:[ \t]+(?:%%|\/\/)|^\s*#)[ \t].*$/gm, '')
    .replace(BOX, quoteBox)
    // Puts the text on an arrow in quotes, as in "A -->|yes (1)| B".
    .replace(/"[^"\n]*"|\|([^|\n]+)\|/g, (part, text) => (text ? `|${quote(text)}|` : part))
    // Puts the title of a group in quotes, as in "subgraph Users (web)".
    .replace(/(?<=^\s*subgraph +)[^\s"[][^"[\n]*\([^"[\n]*$/gm, quote)
    // Corrects the arrows in "A —> B", "A → B" and "A -> B".
    .replace(/"[^"\n]*"|[—–]+-*>|→|(?<=\s)->(?=[\s|])/g, (part) => (part.startsWith('"') ? part : '-->'))
    // "end" is a keyword, so a box can't have this name.
    .replace(/(?<=[->|] *)end\b/g, 'End');

const fixStates: Fix = (line) =>
  line
    // Encodes ":" and ";" in the text after "Ask: ", but not in "Ask:::class".
    .replace(/(?<=^[^:\n]*:)(?!::).+/gm, (text) => encode(text, /:|(?<!#\w+);(?!\s*$)/g))
    // Encodes the spaces in "In progress --> Done", or only "In" would be the state.
    .replace(/^[^:"\n]*-->[^:"\n]*/gm, (arrow) => encode(arrow, /(?<=[^\s>]) (?=[^\s:-])/g));

/** Corrects the members of classes, but not relations such as "Dog --> Cat". */
const fixClasses: Fix = (line) =>
  /--|\.\./.test(line)
    ? line
    : line
        // Encodes the brackets in "Map<Id, List<Dog>>".
        .replace(/(?<=\w)<\w[^<>]*<[^<>]*>[^<>]*>/g, (nested) => encode(nested, /[<>]/g))
        // "List<Dog>" would lose its "<Dog>". The library's own form is "List~Dog~".
        .replace(/(?<=\w)<(\w[\w, ]*)>/g, '~$1~')
        // "+name(): string" would be drawn with two colons.
        .replace(/\)\s*:\s*(?=[\w~[])/, ') ')
        // "Dog : name: string" becomes a class "Dog" that contains the line "name: string".
        .replace(/^\s*(\w+)\s*:\s*([^:\s][^:]*:.*)$/, 'class $1 {\n$2\n}');

/** Encodes "#", which would begin a comment, and ";", which would begin a new line. Codes such as "#59;" stay. */
const encodeSigns: Fix = (line) => encode(line, /(?<!#\w{2,});(?!\s*$)|#(?!\w{2,};)/g);

/** Puts titles and the names of axes in quotes, as in "x-axis Month (2024) [1, 2]". */
const fixAxis: Fix = (line) =>
  line
    .replace(/(?<=^\s*title +)[^"\s].*$/, quote)
    .replace(/(?<=^\s*[xy]-axis +)(?![-\d.]+ *-->)[^"\s[][^"[\n]*?(?=\s*(?:\[|[-\d.]+ *-->|$))/, quote);

/** By the kind of diagram. `isTriedFirst`: the library may accept the original, but draw it wrongly. */
const fixes: Record<string, { fix: Fix; isTriedFirst?: true } | undefined> = {
  flowchart: { fix: fixFlowchart },
  graph: { fix: fixFlowchart },
  sequenceDiagram: {
    isTriedFirst: true,
    fix: (line) => line.replace(/(?<=^[^:\n]*:).+/gm, encodeSigns),
  },
  mindmap: {
    isTriedFirst: true,
    // Encodes brackets after a word, which would determine the shape of the box.
    fix: (line) => line.replace(/^\s*[^\s"([{)][^"([{)\n]* [([{].*$/gm, (text) => encode(text, /[()[\]{}]/g)),
  },
  'stateDiagram-v2': { isTriedFirst: true, fix: fixStates },
  classDiagram: { isTriedFirst: true, fix: fixClasses },
  stateDiagram: { isTriedFirst: true, fix: fixStates },
  erDiagram: {
    isTriedFirst: true,
    fix: (line) =>
      line
        .replace(/(?<=^[^:\n]*: *)[^\s"].*$/gm, quote)
        // The library doesn't accept "decimal(10,2)", so the size is moved into the comment at the end of the line.
        .replace(
          /^(\s*\w+(?: \w+)?)(\([^)\n]*,[^)\n]*\))([^"\n]*)(?:"(.*)")?$/gm,
          (_, type, size, name, remark = '') =>
            `${type}${name} "${`${size} ${remark}`.replaceAll('"', "'").trim()}"`,
        )
        .replace(
          // Turns constraints such as "NOT NULL" into comments, which are in quotes.
          /(?<=^\s*\S+ \S+(?: [PFU]K,?)*) +((?:NOT NULL|UNIQUE|DEFAULT|AUTO_INCREMENT)\b[^"\n]*)$/gm,
          ' "$1"',
        ),
  },
  pie: {
    fix: (line) =>
      line.replace(
        // Turns `Rent: €1,200.50` into `"Rent" : 1200.50`.
        /^(?!\s*title\b)\s*("[^"\n]*"|[^\s:][^:\n]*?)\s*:\s*[^\d\s]{0,3}([\d.,]+)[^\d\n]{0,12}$/gm,
        (_, name, value) => `${quote(name)} : ${value.replace(/,(?=\d{3})/g, '').replace(',', '.')}`,
      ),
  },
  quadrantChart: {
    fix: (line) =>
      line
        // Puts the names of points, quadrants and axes in quotes.
        .replace(/(?<=^\s*)[^\s":][^":\n]*(?=:\s*\[)/gm, quote)
        .replace(/(?<=^\s*quadrant-\d +)[^"\s].*$/gm, quote)
        .replace(/(?<=^\s*[xy]-axis +|--> *)(?!-->)[^"\s].*?(?=\s*(?:-->|$))/gm, quote),
  },
  'xychart-beta': { isTriedFirst: true, fix: fixAxis },
  'sankey-beta': { fix: (line) => line.trim() },
  // In a timeline, ":" separates texts, so it is encoded in a time such as "9:30".
  timeline: { isTriedFirst: true, fix: (line) => encode(encodeSigns(line), /(?<=\d):(?=\d\d)/g) },
  gantt: { isTriedFirst: true, fix: encodeSigns },
  journey: { isTriedFirst: true, fix: encodeSigns },
};

/**
 * Matches a "<" that doesn't begin an HTML tag. The library would leave out the "<id>" in "GET /users/<id>". But
 * "<<choice>>" is the kind of a state.
 */
const NOT_A_TAG =
  /(?<!<)<(?=\/?[a-z][^<>\n]*>)(?!\/?(?:br|[abipsu]|em|strong|su[bp]|small|code|pre|span|div|center|font|img|[uo]l|li|h[1-6r])\b)/gi;
const DRAWS_TAGS = /^(?:flowchart|graph|mindmap|stateDiagram|stateDiagram-v2)$/;

/** The settings, colours and links of a diagram. These lines stay unchanged. */
const FRONT_MATTER = /^\s*---\n[\s\S]*?\n---\n/;
const STYLE_LINE = /^\s*(?:%%|(?:classDef|style|linkStyle|click)\s)/;

/** The regular expressions would be too slow for longer lines. */
const MAX_LINE_LENGTH = 2000;

function fixText(diagram: string, fix: Fix) {
  const [head = ''] = FRONT_MATTER.exec(diagram) ?? [];
  const lines = diagram.slice(head.length).split('\n');
  const isUnchanged = (line: string) => line.length > MAX_LINE_LENGTH || STYLE_LINE.test(line);
  return head + lines.map((line) => (isUnchanged(line) ? line : fix(line))).join('\n');
}

/** Newer versions of the library use these names without the "-beta" that this version needs. */
const NEW_NAMES = /^(\s*(?:xychart|sankey|block))(?=\s)/;

/** Returns the diagram nearly as written, and corrected, in the order in which to try them. */
export function diagramSources(given: string): [string, string] {
  const diagram = given.replace(NEW_NAMES, '$1-beta');
  const kind = /^\s*([\w-]+)/.exec(diagram.replace(/^---\n[\s\S]*?\n---|^[ \t]*%%.*$/gm, ''))?.[1] ?? '';
  const { fix, isTriedFirst } = (Object.hasOwn(fixes, kind) && fixes[kind]) || {};
  const written = DRAWS_TAGS.test(kind)
    ? fixText(diagram, (line) => line.replace(NOT_A_TAG, '#60;'))
    : diagram;
  const fixed = fix ? fixText(written, fix) : written;
  return isTriedFirst ? [fixed, written] : [written, fixed];
}
