/*
 * Pins down how card markup is read, with results written as short strings instead of nested
 * objects. `read` parses a body and joins the sketches of its outermost nodes, so an empty string
 * stands for a card that isn't drawn. Separate tables cover complete markup, markup that is cut
 * off, and the size limits.
 */
import { CARD_MAX_RAW_CHARS, type CardNode, parseNativeCard } from './parseNativeCard';

/** Writes a node as `div.mt-card[b[21°]]`. An element's icon, percentage or link follows after an "@". */
function sketch(node: CardNode): string {
  if ('text' in node) return node.text;
  const { tag, classes, icon, percent, href, children } = node;
  // Only undefined details are dropped, and joining makes a string of the rest. A percentage of 0
  // therefore becomes "0", which is truthy, and "p@0[]" stays distinct from "p[]".
  const details = [icon, percent, href].filter((detail) => detail !== undefined).join(' ');
  return `${[tag, ...classes].join('.')}${details && `@${details}`}[${children.map(sketch).join('')}]`;
}
const read = (body: string) => parseNativeCard(body).map(sketch).join('');

test.each([
  ['known classes', '<DIV class="mt-card loud mt-muted">Hi</DIV>', 'div.mt-card.mt-muted[Hi]'],
  [
    'unknown tags, which are left out with their content',
    '<p>a<script>evil()</script><img src=x>b</p>',
    'p[ab]',
  ],
  ['comments', '<p>a<!-- no -->b</p>', 'p[ab]'],
  ['broken nesting', '<p><b>a</p><p>b', 'p[b[a]]p[b]'],
  ['named characters', '<p>Tom &amp; Ann &lt;3</p>', 'p[Tom & Ann <3]'],
  ['an escaped dollar sign', '<p>\\$5</p>', 'p[$5]'],
  ['a hidden joiner before an address', '<p>\u200dhttps://a.example</p>', 'p[https://a.example]'],
  [
    'the name of an icon, unless it is unknown',
    '<i data-icon=" Sun "></i><i data-icon="skull"></i>',
    'i@sun[]i[]',
  ],
  ['a percentage above 100', '<p data-pct="150"></p>', 'p@100[]'],
  ['a percentage below 0', '<p data-pct="-5"></p>', 'p@0[]'],
  ['a fraction of a percent', '<p data-pct="62.6"></p>', 'p@63[]'],
  ['an invalid percentage', '<p data-pct="half"></p><p data-pct=" "></p>', 'p[]p[]'],
  ['a web link', '<a href=" HTTPS://a.example ">a</a>', 'a@HTTPS://a.example[a]'],
  ['links that aren’t allowed', '<a href="javascript:evil()">a</a><a href="/home">b</a>', 'a[a]a[b]'],
  ['an address on another element than a link', '<b href="https://a.example">a</b>', 'b[a]'],
  ['only text', 'Just words.', ''],
  ['only unknown tags', '<script>evil()</script>', ''],
  ['white space', ' \n ', ''],
])('reads %s', (_, body, expected) => {
  expect(read(body)).toBe(expected);
});

test.each([
  ['a tag', '<p>Now 21°<b class="mt', 'p[Now 21°]'],
  ['a "<" that may begin a tag', '<p>Now<', 'p[Now]'],
  ['a tag with ">" in a quoted value', '<p>Now<a href="x>y', 'p[Now]'],
  ['nothing after a "<" before a space, which is no tag', '<p>3 < 4', 'p[3 < 4]'],
])('while a card is being written, leaves out %s', (_, body, expected) => {
  expect(read(body)).toBe(expected);
});

// The number in each row is the largest count that is still drawn. `<p>` and `</p>` take up 7
// characters, so the first body is exactly `count` long. 33 levels pass although `MAX_DEPTH` is
// 32, because the outermost level is 0.
test.each([
  ['characters', (count: number) => `<p>${'x'.repeat(count - 7)}</p>`, CARD_MAX_RAW_CHARS],
  ['nodes', (count: number) => '<br>'.repeat(count), 500],
  ['levels', (count: number) => '<b>'.repeat(count), 33],
])('doesn’t draw a card with too many %s', (_, make, most) => {
  expect(parseNativeCard(make(most))).not.toEqual([]);
  expect(parseNativeCard(make(most + 1))).toEqual([]);
});
