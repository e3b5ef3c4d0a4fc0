/*
 * Feeds extreme replies to the readers of markdown, formulas, diagrams and code, and checks that
 * output and time stay bounded. Some tests count nodes or look for null, which shows where a limit
 * takes effect. The others measure one call against a generous number of milliseconds, so that
 * they fail on runaway growth rather than on a slow machine.
 */
import { cpuTime } from '@/testing/cpuTime';
import { diagramSources } from './diagrams/fixDiagram';
import { highlight } from './highlighter';
import { readMarkdown } from './markdownDocument';
import type { MarkdownNode } from './markdownNodes';
import { preprocessMath } from './math/math';
import { drawMath } from './math/mathEngine';
import { completeText } from './unfinishedEnd';

/**
 * Formulas are taken out first and handed back by `id`, so both steps have to see the same text.
 * The flat list has each parent before its children, in the order of the document.
 */
function allNodes(text: string) {
  const { processedContent, expressions } = preprocessMath(text, false);
  const { sections } = readMarkdown(processedContent, new Map(expressions.map((math) => [math.id, math])));
  const withChildren = (node: MarkdownNode): MarkdownNode[] => [node, ...node.children.flatMap(withChildren)];
  return sections.flat().flatMap(withChildren);
}

/**
 * Body rows contain a single written cell, so the parser has to add the rest: `table(10, 200)` has
 * 200 written cells but yields 200 × 10 = 2000.
 */
const table = (columns: number, rows: number) =>
  `${'|a'.repeat(columns)}|\n${'|-'.repeat(columns)}|\n${'|x\n'.repeat(rows)}\n`;

// Head cells aren't `td`, so they don't count. The 2450 cells of the last case are 49 × 50, the
// body of just one of its 20 tables.
test.each([
  ['a long table', table(10, 200), 2000],
  ['a table whose rows would be filled up with many cells', table(200, 660), 0],
  ['many tables', table(50, 49).repeat(20), 2450],
])('the number of cells is limited in %s', (_, text, cells) => {
  expect(allNodes(text).filter(({ type }) => type === 'td')).toHaveLength(cells);
});

test('of thousands of formulas, the first are drawn and the others are shown as written', () => {
  const nodes = allNodes(Array.from({ length: 6000 }, (_, index) => `$x_{${index}}$`).join('\n\n'));
  const drawn = nodes.filter(({ type }) => type === 'math').length;
  expect(drawn).toBeGreaterThan(500);
  expect(drawn).toBeLessThan(800);
  expect(nodes.some(({ type, content }) => type === 'text' && content === '$x_{5999}$')).toBe(true);
});

test.each([
  ['\\begin{alignat}{2} a &= b \\end{alignat}', true],
  ['\\begin{alignat}{99999999} a \\end{alignat}', false],
  [`\\begin{matrix}${'&'.repeat(500)}${'\\\\a'.repeat(500)}\\end{matrix}`, false],
  ['x+'.repeat(3900), false],
  [`${'\\sideset{}{}{'.repeat(16)}x${'}'.repeat(16)}`, false],
  [`${'\\pmb{'.repeat(24)}x${'}'.repeat(24)}`, true],
  ['\\rule{1em}{99999999em}', false],
])('formula %# is drawn, unless it would be far larger than its source', (tex, isDrawn) => {
  expect(drawMath(tex, true) !== null).toBe(isDrawn);
});

// A pattern that can match each of 29 repeats in two ways may try 2^29, about 537 million,
// combinations before it fails.
test.each([
  ['a dollar sign before a long line to fill in', `Amount: $${'_'.repeat(45)} due`],
  ['text in a formula without an end', `$${'\\text{a}'.repeat(29)} x`],
  ['backslashes in a formula that broke off', `$$\\alpha ${'\\'.repeat(29)}1`],
])('%s is parsed quickly', (_, text) => {
  const start = performance.now();
  preprocessMath(text, false);
  expect(performance.now() - start).toBeLessThan(1000);
});

test.each([
  ['a link address with many brackets', `[a](b${'(cde'.repeat(14)} f`],
  ['many link addresses without an end', `${'[a](https://'.repeat(20_000)} f`],
])('%s is completed quickly', (_, text) => {
  const start = performance.now();
  completeText(text);
  expect(performance.now() - start).toBeLessThan(1000);
});

// The cases are functions, so that their work happens within `cpuTime` and not while the list of
// cases is built.
test.each([
  ['spaces above a rule', () => readMarkdown(`So. ${' '.repeat(60_000)}\n---`)],
  ['spaces above a diagram', () => diagramSources(`${' '.repeat(60_000)}pie`)],
  ['spaces in a pie chart', () => diagramSources(`pie\n${' '.repeat(1900)}`)],
  ['long lines without spaces in a diagram', () => diagramSources(`erDiagram\n${'a'.repeat(40_000)}`)],
])('%s don’t block the app', (_, read) => {
  expect(cpuTime(read)).toBeLessThan(1000);
});

test('a list of thousands of items is parsed quickly', () => {
  expect(cpuTime(() => readMarkdown('- a\n'.repeat(20_000)))).toBeLessThan(5000);
});

// Elements are read by nested calls, so thousands of open tags could exhaust the stack. Searching
// the JSON finds the text at whatever depth it ends up.
test('thousands of unclosed tags are read as text', () => {
  const { sections } = readMarkdown(`${'<span>'.repeat(3000)}the end`, undefined, true);
  expect(JSON.stringify(sections)).toContain('the end');
});

// Null also stands for a failed highlight, so the short code first shows that the language works.
test('long code isn’t highlighted', () => {
  expect(highlight('csharp', 'var a = 1;')).not.toBeNull();
  expect(highlight('csharp', 'a '.repeat(40_000))).toBeNull();
});
