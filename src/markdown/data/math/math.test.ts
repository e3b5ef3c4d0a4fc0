/*
 * Runs whole replies through `preprocessMath` and compares readable results: `show` swaps the
 * placeholders for bracketed expressions, so a row checks the delimiters found, the trimmed TeX
 * and the text left around it at once. The first table has complete texts, the second has texts
 * cut off while streaming, and the third has the same kind of cut without streaming, where no more
 * text will come. The last test looks at the raw placeholders instead, because `show` hides their
 * ids.
 */
import { preprocessMath } from './math';

/** Puts each expression in angle brackets, and blocks in double ones. */
function show(text: string, isStreaming = false) {
  const { processedContent, expressions } = preprocessMath(text, isStreaming);
  // Expressions are stored by id, so a formula that occurs twice has one entry here but two
  // placeholders. Replacing only the first would leave the other in the result.
  return expressions.reduce(
    (shown, { id, expression, isBlock }) =>
      shown.replaceAll(`%%MATH_${id}%%`, isBlock ? `«${expression}»` : `<${expression}>`),
    processedContent,
  );
}

// Rows with equal sides must pass through untouched. Small differences decide: "\[-1, 1\]" holds
// only digits and punctuation, so it stays text, but the line break after "\[" makes "45" a
// formula. In "\$$10x$" the escape uses up the first dollar sign, and the second one opens the
// formula. In "$5 for $n$" the sign before "n" follows a space, so it can't close the first one,
// which is given up, and the search goes on to find "n".
test.each([
  ['a $x^2$ and \\(y\\)', 'a <x^2> and <y>'],
  ['$$\nx\n$$ then \\[a\\\\[2pt] b\\]', '«x» then «a\\\\[2pt] b»'],
  ['\\begin{align}a&=b\\end{align}', '«\\begin{align}a&=b\\end{align}»'],
  [
    'So\n\n[\nA = \\pi r^2\n]\n\nand ( A \\approx 28 ) (or so)',
    'So\n\n«A = \\pi r^2»\n\nand <A \\approx 28> (or so)',
  ],
  ['Dear \\[Your Name\\], see \\[1, 2\\] and \\[x\\]', 'Dear \\[Your Name\\], see \\[1, 2\\] and «x»'],
  ['from \\[-1, 1\\]', 'from \\[-1, 1\\]'],
  ['| x^2 | \\[0, ∞) |\n| -x^2 | (-∞, 0\\] |', '| x^2 | \\[0, ∞) |\n| -x^2 | (-∞, 0\\] |'],
  ['\\[\n45\n\\] and $$ |x| = 1 $$', '«45» and «|x| = 1»'],
  ['**So:** \\[\nx = a\n+ b\n\\]', '**So:** «x = a\n+ b»'],
  ['the $n$th, $k$te $\\text{if $x$}$', 'the <n>th, <k>te <\\text{if $x$}>'],
  ['H$_2$O, 3$\\times$3, 90$^\\circ$C', 'H<_2>O, 3<\\times>3, 90<^\\circ>C'],
  ['$\nx\n$', '<x>'],
  ['if $ E = mc^2 $, $ x $ is $ \\frac{a}{b} $, $ 10 $', 'if <E = mc^2>, <x> is <\\frac{a}{b}>, <10>'],
  ['[ A = \\pi r^2 ]', '«A = \\pi r^2»'],
  ['$$\nx = 1\n\ny = 2\n$$\n\nSo\n\n$$\nz\n$$', '«x = 1\n\ny = 2»\n\nSo\n\n«z»'],
  ['> $$\n> x\n> $$', '> «x»'],
  ['$\\text{Rate} = \\frac{\\$20}{\\$100}$', '<\\text{Rate} = \\frac{\\$20}{\\$100}>'],
  ['so $A = \\begin{pmatrix}\n1\n\\end{pmatrix}$.', 'so <A = \\begin{pmatrix}\n1\n\\end{pmatrix}>.'],
  ['\\$$10x$, or \\$$\\frac{1}{2}$', '\\$<10x>, or \\$<\\frac{1}{2}>'],
  ['$3 \\cdot 20\\$ = 60\\$$ and $60\\$$', '<3 \\cdot 20\\$ = 60\\$> and <60\\$>'],
  ['**Answer:** \\boxed{\\frac{1}{2}}', '**Answer:** <\\boxed{\\frac{1}{2}}>'],
  ['$17 mod 5 = 2$ and $Cost = Price + Tax$', '<17 mod 5 = 2> and <Cost = Price + Tax>'],
  // Prices, escapes, names and addresses aren't math.
  ['$5 or $10, $5-$10', '$5 or $10, $5-$10'],
  ['$ 5 or $ 10, $ 5 = $ 5, the $ sign', '$ 5 or $ 10, $ 5 = $ 5, the $ sign'],
  ['De 5 $ a 10 $ al mes, 10 $ = 9 € y 20 $ = 18 €', 'De 5 $ a 10 $ al mes, 10 $ = 9 € y 20 $ = 18 €'],
  ['The rule:\n$$\n\\text{up to } ab\n$$', 'The rule:\n«\\text{up to } ab»'],
  ['$$\nPV > nRT\n$$', '«PV > nRT»'],
  ['$$\nx = 1\n\nHere it goes on.\n\n$$\nz\n$$', '$$\nx = 1\n\nHere it goes on.\n\n«z»'],
  ['5$, 10$/h, US$ (A$). 20$. So 30$.', '5$, 10$/h, US$ (A$). 20$. So 30$.'],
  ...[
    '$$ · Thai · $$$, $$',
    'One ($$)\n2. Two ($$)',
    '- A – $$\n- B – $$',
    '| A | $$ |\n| B | $$ |',
    '**Lupa $$** – pizza\n- **KFC $$**',
    'Joe – $$ – pizza\n\n$ = under $15, $$ = $15–$30',
    'from $$ to $$',
    '$ = budget, $$ = mid-range, $$$ = splurge',
    '🍜 Sea Thai – $$\n🍝 Lupa – $$',
  ].map((t) => [t, t]),
  ['$5 for $n$, or 10$.', '$5 for <n>, or 10$.'],
  ['**$5** a month (or 50$), US$40 (R$ 200)', '**$5** a month (or 50$), US$40 (R$ 200)'],
  ...[
    '**20$** or **5$**',
    '| 5$|50$|',
    'US$ 1 = R$ 5,43',
    '| $1.200 | US$ 1 |',
    '| $1.200 | 1 US$ |',
    '$10 = 340 TL, yani 20$ = 680 TL',
    'بسعر ٢٠$ أو ٣٠$، أي ٢٥$',
  ].map((t) => [t, t]),
  [
    '\\[[Times](https://a.test/b_c)\\], wiki/Spline_\\(maths\\)',
    '\\[[Times](https://a.test/b_c)\\], wiki/Spline_\\(maths\\)',
  ],
  ['\\$a and b$, type \\sqrt{2} or \\pi', '\\$a and b$, type \\sqrt{2} or \\pi'],
  ['/items?$filter=a&$top=5, $_GET/$_POST', '/items?$filter=a&$top=5, $_GET/$_POST'],
  // Code contains no math.
  ['`$a$` $b$\n```\n$c$\n```\n$d$', '`$a$` <b>\n```\n$c$\n```\n<d>'],
  ['- ```sh\n  echo $a$', '- ```sh\n  echo $a$'],
  ['a $$x', 'a $$x'],
])('%s', (text, expected) => expect(show(text)).toBe(expected));

// While streaming, the text is cut where an open formula begins, so half a formula isn't shown as
// plain text. "$2x + 3 = 7" is held back, but "$5 and" matches a price and appears. A last "$" is
// held back too, as its meaning depends on what follows: "$5 (US$ " loses only its end.
test.each([
  ['a $$x + ', 'a '],
  ['a \\(x', 'a '],
  ['so $v = s', 'so '],
  ['so $ v = \\frac{\\text{whole', 'so '],
  ['so\n\n$$\nx = 1\n\ny', 'so\n\n'],
  ['so $', 'so '],
  ['so $2x + 3 = 7', 'so '],
  ['so $[3.5, 6', 'so '],
  ['so $f: X \\', 'so '],
  ['so $\\text{the whole rate} = \\frac{\\$20}{\\$1', 'so '],
  // These can no longer become math, so they are shown at once.
  ['it costs $5 and', 'it costs $5 and'],
  ['it costs $ 5 or', 'it costs $ 5 or'],
  ['यह $ में है', 'यह $ में है'],
  ['it costs $5–$', 'it costs $5–'],
  ['it costs $5 (US$ ', 'it costs $5 (US'],
  ['then $1,000 × (1 + 0.05)^', 'then $1,000 × (1 + 0.05)^'],
  ['it costs $60/12 a year = $5 for $n$ of', 'it costs $60/12 a year = $5 for <n> of'],
  ['- $$ · Thai food', '- $$ · Thai food'],
  ['$HOME is where it is', '$HOME is where it is'],
  ['a \\(x\n\nb', 'a \\(x\n\nb'],
  ['```sh\necho $$', '```sh\necho $$'],
])('while it is arriving: %s', (text, expected) => expect(show(text, true)).toBe(expected));

// Without streaming, an open formula is kept if it has a TeX command, and its unfinished tail is
// dropped: "1 & \te" becomes "1". Ordinary words after the command, or a plain "(" as the
// delimiter, leave the text as it was.
test.each([
  ['so $$\\frac{a}{b} = \\sqrt{\\frac{\\text{c', 'so «\\frac{a}{b} = \\sqrt{\\frac{\\text{c»'],
  ['so \\( \\left( \\frac{1}', 'so <\\left( \\frac{1}>'],
  ['so $$\\begin{cases} 1 & \\te', 'so «\\begin{cases} 1»'],
  ['if $\\frac{a}{b} then it is', 'if $\\frac{a}{b} then it is'],
  ['see ( \\alpha', 'see ( \\alpha'],
])('a reply that broke off: %s', (text, expected) => expect(show(text)).toBe(expected));

test('an expression keeps its placeholder, whatever else the text contains', () => {
  // The second text puts another formula first, so ids that were counted by position would differ
  // between the two.
  const [alone, later] = ['$x$', '$y$ and $x$'].map((text) => preprocessMath(text, false));
  expect(alone?.processedContent).toMatch(/^%%MATH_\w+%%$/);
  expect(later?.processedContent).toContain(alone?.processedContent);
});
