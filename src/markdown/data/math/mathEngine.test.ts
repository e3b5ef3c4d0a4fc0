/*
 * Tests drawMath through its results alone: the texts and lines in the SVG, the sizes in ems, or
 * null when nothing is drawn. Where a rewritten formula should equal a correct one, both are drawn
 * and compared, so no fixed sizes need upkeep. Tests share one module with its cache and parser,
 * so a formula repeated with the same mode isn't drawn again.
 */
import { drawMath } from './mathEngine';

const textsOf = (tex: string) =>
  [...(drawMath(tex, true)?.svg ?? '').matchAll(/<text[^>]*>(.*?)</g)].map(([, text]) => text);

// One letter that the font lacks moves its whole token: "Coût total" comes back undivided because
// of "û".
test.each([
  ['\\text{Größe} = \\text{साधारण ब्याज}', ['Größe', 'साधारण ब्याज']],
  ['面积 = ₹5000 + 4\\,€', ['面积', '₹', '€']],
  ['\\textbf{Coût total}', ['Coût total']],
  ['\\text{20\\% of } x', []],
])('words in %s that MathJax’s font lacks are drawn in the device’s font', (tex, words) => {
  // A formula that isn't drawn also yields no texts, so this keeps the row that expects an empty
  // list meaningful.
  expect(drawMath(tex, true)?.width).toBeGreaterThan(2);
  expect(textsOf(tex)).toEqual(words);
});

// Two rows use the label "same": the second is only drawn if the labels of the first were cleared.
test.each([
  'E = mc^2 \\tag{1}',
  '\\begin{align} a &= b \\tag{3} \\\\ c &= d \\end{align}',
  '\\begin{equation} x \\label{same} \\end{equation}',
  '\\begin{align} x \\label{same} \\end{align}.',
  '\\bm{y} \\coloneqq \\ket{\\psi} + 90\\degree',
  '\\SI{9.81}{\\meter\\per\\second\\squared} \\cdot \\tg x',
])('%s is drawn with the right width', (tex) => {
  const { svg, width } = drawMath(tex, true) ?? {};
  expect(svg).toContain('viewBox');
  expect(width).toBeGreaterThan(0.5);
});

test.each([
  ['\\text{total_cost & #1}', '\\text{total\\_cost \\& \\#1}'],
  ['\\sqrt{\\frac{\\text{c', '\\sqrt{\\frac{\\text{c}}{}}'],
  ['\\left( \\frac{1}', '\\left( \\frac{1}{} \\right.'],
  ['\\begin{cases} 1', '\\begin{cases} 1 \\end{cases}'],
  ['x^', 'x'],
  ['a \\\\ b', '\\begin{gathered} a \\\\ b \\end{gathered}'],
  ['a &= b \\\\ &= c', '\\begin{aligned} a &= b \\\\ &= c \\end{aligned}'],
  [
    'a &= \\left(1+\\left\\{\\frac{r}{n}\\right\\}\\right)^2 \\\\ &= c',
    '\\begin{aligned} a &= \\left(1+\\left\\{\\frac{r}{n}\\right\\}\\right)^2 \\\\ &= c \\end{aligned}',
  ],
  ['\\text{50% of } 20% x', '\\text{50\\% of } 20\\% x'],
])('%s is drawn as if it were written correctly', (tex, expected) => {
  // Null on either side fails here, so both spellings must be drawn.
  expect(drawMath(tex, true)).toMatchObject({ width: drawMath(expected, true)?.width });
});

test('a colour applies to its own group, and not to everything after it', () => {
  expect(drawMath('\\color{red}{x} + y', false)).toEqual(drawMath('\\textcolor{red}{x} + y', false));
});

test('the lines of a table are drawn, and its frame isn’t a filled box', () => {
  const { svg = '' } =
    drawMath('\\begin{array}{|c:c|}\\hline a & b \\\\ \\hline c & d \\\\ \\hline\\end{array}', true) ?? {};
  const lines = svg.match(/<(?:line|rect) .*?>/g) ?? [];
  // One rectangle for the frame, one line between the rows and a dashed one between the columns.
  expect(lines).toHaveLength(3);
  for (const line of lines) expect(line).toMatch(/fill="none" stroke-width="\d+"/);
});

test.each([
  '\\mmlToken{mglyph}[src="https://thief.example/?q=secret"]{x}',
  '\\mmlToken{mglyph}[src="http:thief.example?q=secret"]{x}',
  '\\mmlToken{mi}[style="fill:url(//thief.example/?q=secret)"]{x}',
  '\\textcolor{url(https://thief.example/?q=secret)}{x}',
  '\\colorbox{\\75 rl(https://thief.example/?q=secret)}{x}',
])('%s is not drawn, because that would load something', (tex) => {
  // The whole formula is given up, not just its address.
  expect(drawMath(tex, false)).toBeNull();
});

test('the definitions of one formula don’t apply to the next', () => {
  const before = drawMath('\\mine{x}', true);
  drawMath('\\DeclarePairedDelimiter{\\mine}{(}{)} x', true);
  // The space at the end makes another cache key, so the formula is really drawn again.
  expect(drawMath('\\mine{x} ', true)).toEqual(before);
});
