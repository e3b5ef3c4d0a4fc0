/*
 * Tests when a new text replaces the document, is merely offered, or may be incomplete. The
 * `judge` helper starts from a case that is applied at once, and each test overrides the facts it
 * is about. The tables after that check the detection of placeholders from both sides: lines that
 * stand for omitted text, and similar lines that are ordinary content. The last test guards the
 * running time on long texts.
 */
import { cpuTime } from '@/testing/cpuTime';
import { type Judgement, judgeNewText, type NewTextFacts } from './judgeNewText';

/**
 * The default old text. The default new text only changes "June" to "July", so nothing is missing
 * from it.
 */
const LETTER = 'Dear Ms. Brown,\n\nI leave in June.\n\nJane';
/**
 * 2300 characters, against which "We sailed." is drastically shorter. Length alone must not make a
 * text suspicious.
 */
const LONG = 'A line of the logbook.\n'.repeat(100);

/** Judges a complete new text for a document that the assistant has seen, unless `facts` say otherwise. */
const judge = ({ oldText = LETTER, ...facts }: Partial<NewTextFacts>) =>
  judgeNewText({
    oldText,
    newText: LETTER.replace('June', 'July'),
    seen: { code: oldText, isWhole: true },
    isClosed: true,
    isInCode: false,
    isInUse: false,
    isLate: false,
    ...facts,
  });

// `seen` follows `oldText` by default, so a case that changes only the document still counts as
// seen in its current state. An unknown `seen` leads to "offered", but known excerpts lead to
// "mayBeIncomplete", even if their code equals the document.
test.each<[string, Partial<NewTextFacts>, Judgement]>([
  ['a plain rewrite', {}, 'applied'],
  ['a much shorter, but complete text', { oldText: LONG, newText: 'We sailed.' }, 'applied'],
  ['a text without its closing tag', { isClosed: false }, 'mayBeIncomplete'],
  [
    'a short text without its closing tag',
    { oldText: LONG, newText: 'We sailed.', isClosed: false },
    'mayBeIncomplete',
  ],
  ['a mail made of a report', { oldText: LONG, newText: 'We sailed.\n\nBest,\nMaya' }, 'applied'],
  [
    'a text for a document of which the assistant only saw excerpts',
    { seen: { code: LETTER, isWhole: false } },
    'mayBeIncomplete',
  ],
  ['a text for a document that has changed since', { seen: { code: 'Dear', isWhole: true } }, 'offered'],
  ['a text for a document that the assistant may not have seen', { seen: undefined }, 'offered'],
  ['one of several new texts', { hasOthers: true }, 'mayBeIncomplete'],
  ['a text in fenced code', { isInCode: true }, 'offered'],
  [
    'a text for a document that itself contains a rewrite',
    { oldText: `[CANVAS_REWRITE]${LETTER}` },
    'offered',
  ],
  ['a text for a page that the user is using', { isInUse: true }, 'offered'],
  ['a text whose reply ended while the user was away', { isLate: true }, 'offered'],
])('%s', (_, facts, judgement) => expect(judge(facts)).toBe(judgement));

/**
 * Covers brackets, table rows, comments of several languages, elided function bodies and arrays,
 * and a remark in Hindi. Some have no words at all, only dots.
 */
const PLACEHOLDERS = [
  '[... rest of the letter unchanged ...]',
  '*[Rest of the letter remains unchanged]*',
  '(The remaining paragraphs stay the same.)',
  '[…]',
  '| ... | ... |',
  '... existing code ...',
  '  // ... existing code ...',
  '      {/* ... existing inputs and list ... */}',
  '// rest of the component',
  '# ... (other functions unchanged)',
  '<!-- existing code here -->',
  'function load() { /* ... */ }',
  'function load() { ... }',
  '  "crew": [ ... ],',
  '[... बाकी पत्र वही है ...]',
  '...,...,...',
];

test.each(PLACEHOLDERS)('a text with a placeholder may be incomplete: %s', (line) => {
  // The line stands between a greeting and a signature, so the text has a proper end and only the
  // placeholder can make it suspicious.
  const newText = `Dear Ms. Brown,\n${line}\nJane`;
  expect(judge({ newText })).toBe('mayBeIncomplete');
  // If the old document already has the line, it is content and not an omission. The old line is
  // indented here, so the comparison has to tolerate different spaces at its start.
  expect(judge({ newText, oldText: `Dear,\n  ${line}` })).toBe('applied');
});

// Near misses of the list above. For example, `[...rest],` is spread syntax while `[ ... ],`
// stands for left-out items, and "[...]" inside a sentence is a quotation mark for an omission,
// not a line of its own.
test.each([
  'And then...',
  '... and then she left.',
  'He wrote: “I waited (…) and left.”',
  'Name: ..............',
  '. . . . . . . . . . . .',
  'The rest of the team remains unchanged.',
  'Dear [Your Name],',
  '[Your Address]',
  '# Existing customers',
  'console.log("Loading..."); // Loading...',
  '// TODO: handle the other errors...',
  '// Add your other routes here',
  '// Return early if the text is unchanged',
  '## The rest of the week',
  '- [ ] Leave the old quay unchanged',
  '{/* Existing items */}',
  '<Todo key={id} {...props} />',
  'const all = [...existing, todo];',
  'He wrote: [...] and left.',
  '  [...rest],',
  'def area(self) -> float: ...',
  'See https://a.example/... for more',
])('an ordinary line isn’t taken for a placeholder: %s', (line) =>
  expect(judge({ newText: `Dear Ms. Brown,\n${line}\nJane` })).toBe('applied'),
);

const PORTS = ['Holm', 'Skerry', 'Vik', 'Sund', 'Ness', 'Bergen'];
/**
 * Six short lines and a seventh of 180 characters, so dropping the last line loses most of the
 * text although most lines remain.
 */
const LIST = [...PORTS, 'A quay of stone, and a crane. '.repeat(6)].join('\n');

// Here the judgement depends on what the new text lost compared with `LIST`. "[बाकी वही]" stands
// where the long seventh line was, so it is suspicious. "(ein Leuchtturm)" has the same shape, but
// all seven old lines are still around it, so the text is applied. Fill-in names, headings and
// whole sentences are accepted even when lines are gone.
test.each<[string, string[], Judgement]>([
  ['a remark in place of lines', ['Holm', '(বাকি বন্দরগুলো আগের মতোই)', 'Bergen'], 'mayBeIncomplete'],
  [
    'a remark after a changed line, at the end',
    ['Holm', 'Skerry, rebuilt', '// बाकी पहले जैसा'],
    'mayBeIncomplete',
  ],
  ['a remark in place of a paragraph', [...PORTS, '[बाकी वही]'], 'mayBeIncomplete'],
  [
    'a sentence that ends like a placeholder',
    ['Holm and so on.', 'The rest stays the same as last year.'],
    'applied',
  ],
  ['a name to fill in', ['Dear Ms. Brown,', '[Your Name]'], 'applied'],
  ['a page without its end', ['<html><body>', ...PORTS], 'mayBeIncomplete'],
  ['a remark that is added', [...PORTS, '// The rest of the ports', LIST.split('\n')[6] ?? ''], 'applied'],
  ['a remark among the lines', [...PORTS, '(ein Leuchtturm)', LIST.split('\n')[6] ?? ''], 'applied'],
  ['a heading over fewer lines', ['# Northern ports', 'Vik and Sund', 'Bergen'], 'applied'],
])('in any language: %s', (_, lines, judgement) =>
  expect(judge({ oldText: LIST, newText: lines.join('\n') })).toBe(judgement),
);

// Comparing each new line with each old one would take 25 million steps for 5000 lines each.
test('a long text of which every line is new doesn’t take quadratic time', () => {
  const write = (line: (index: number) => string) =>
    Array.from({ length: 5000 }, (_, index) => line(index)).join('\n');
  // The texts share no line, so no comparison can stop early at a match. Each new line is also in
  // parentheses, like a remark that could stand for missing lines.
  const texts = {
    oldText: write((index) => `Line ${index}`),
    newText: write((index) => `(Remark ${index})`),
  };
  // The judgement is checked inside the measured function, so a quick but wrong answer fails too.
  expect(cpuTime(() => expect(judge(texts)).toBe('applied'))).toBeLessThan(3000);
});
