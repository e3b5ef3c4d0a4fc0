/*
 * Checks how placeholders in a prompt become typed variables, which names count as placeholders,
 * and how prompts are scored. The first two tests read `variables` from `analyzePromptLocally`,
 * the last one its `qualityScore`.
 */
import { segmentsOf } from '../variables';
import { analyzePromptLocally } from './localAnalysis';

test('each placeholder becomes one variable, typed by its name', () => {
  const known = { id: 'kept', name: 'topic', type: 'select' };
  const names = 'user_email user_email site_link due_date country item_count long_text text Email topic a-b';
  // Wraps each name in braces. The repeated `user_email` yields one variable, `Email` stays "text"
  // because the patterns are case-sensitive, and `a-b` is no placeholder.
  const { variables } = analyzePromptLocally(names.replace(/\S+/g, '{{$&}}'), [known]);
  expect(variables.map(({ type }) => type).join(' ')).toBe(
    'email url date text number textarea text text select',
  );
  expect([variables[0]?.label, variables.at(-1)]).toEqual(['User email', known]);
});

test('placeholders are named in any script', () => {
  const prompt = 'Greet {{नाम}} in {{ক্ষেত্র}}, {{पक्‍का_1}} {{a b}}';
  expect(analyzePromptLocally(prompt).variables.map(({ name }) => name)).toEqual(['नाम', 'ক্ষেত্র', 'पक्‍का_1']);
  const segments = segmentsOf(prompt);
  expect(segments.map(({ text }) => text).join('')).toBe(prompt);
  expect(segments.flatMap(({ text, isVariable }) => (isVariable ? text : []))[0]).toBe('{{नाम}}');
});

test.each([
  ['x'.repeat(49), 2],
  ['x'.repeat(50), 3],
  ['x'.repeat(200), 3],
  [`{{a}} ${'x'.repeat(54)}`, 4],
  [`Please {{a}} FORMAT ${'x'.repeat(200)}`, 5],
])('the score of prompt %#', (prompt, score) => {
  expect(analyzePromptLocally(prompt).qualityScore).toBe(score);
});
