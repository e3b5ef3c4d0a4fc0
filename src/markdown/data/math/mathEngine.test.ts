import { drawMath } from './mathEngine';

const textsOf = (tex: string) =>
  [...(drawMath(tex, true)?.svg ?? '').matchAll(/<text[^>]*>(.*?)</g)].map(([, text]) => text);

test.each([
  ['\\text{Größe} = \\text{साधारण ब्याज}', ['Größe', 'साधारण ब्याज']],
  ['面积 = ₹5000 + 4\\,€', ['面积', '₹', '€']],
  ['\\textbf{Coût total}', ['Coût total']],
  ['\\text{20\\% of } x', []],
])('what MathJax has no letters for in %s is left to the device, word by word', (tex, words) => {
  expect(drawMath(tex, true)?.width).toBeGreaterThan(2);
  expect(textsOf(tex)).toEqual(words);
});

test.each([
  'E = mc^2 \\tag{1}',
  '\\begin{align} a &= b \\tag{3} \\\\ c &= d \\end{align}',
  '\\begin{equation} x \\label{same} \\end{equation}',
  '\\begin{align} x \\label{same} \\end{align}.',
  '\\bm{y} \\coloneqq \\ket{\\psi} + 90\\degree',
  '\\SI{9.81}{\\meter\\per\\second\\squared} \\cdot \\tg x',
])('%s is drawn, as wide as it is', (tex) => {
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
  ['\\text{50% of } 20% x', '\\text{50\\% of } 20\\% x'],
])('%s is drawn as it was meant', (tex, expected) => {
  expect(drawMath(tex, true)).toMatchObject({ width: drawMath(expected, true)?.width });
});

test('a colour is that of its own group, and not of all that follows', () => {
  expect(drawMath('\\color{red}{x} + y', false)).toEqual(drawMath('\\textcolor{red}{x} + y', false));
});

test('the lines of a table are drawn, and its frame is no black box', () => {
  const { svg = '' } =
    drawMath('\\begin{array}{|c:c|}\\hline a & b \\\\ \\hline c & d \\\\ \\hline\\end{array}', true) ?? {};
  const lines = svg.match(/<(?:line|rect) .*?>/g) ?? [];
  expect(lines).toHaveLength(3);
  for (const line of lines) expect(line).toMatch(/fill="none" stroke-width="\d+"/);
});

test('what one formula defines is unknown to the next', () => {
  const before = drawMath('\\mine{x}', true);
  drawMath('\\DeclarePairedDelimiter{\\mine}{(}{)} x', true);
  expect(drawMath('\\mine{x} ', true)).toEqual(before);
});
