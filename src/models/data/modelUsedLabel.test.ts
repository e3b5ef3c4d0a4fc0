/*
 * Checks the short labels made from model ids, with known names, capital letters, versions and
 * length limits, and the variant for replies.
 */
import { abbreviateModelName, modelUsedLabel } from './modelUsedLabel';

// Labels over 16 characters keep 14 and get dots. `x-ai/` isn't a maker that `abbreviateModelName`
// removes, so it stays.
test.each([
  ['openai/gpt-5.4-mini', 'GPT-5.4 Mini'],
  ['openai/gpt-4o-mini', 'GPT-4o Mini'],
  ['google/gemini-2.0-flash-001', 'Gemini Flash'],
  ['anthropic/claude-3.5-haiku', 'Claude 3.5 Haiku'],
  ['anthropic/claude-sonnet-4.5', 'Claude Sonnet ...'],
  ['x-ai/grok-4.20-beta', 'X Ai/grok 4.20...'],
])('%s is called %s', (name, label) => {
  expect(abbreviateModelName(name)).toBe(label);
});

test('the model under a reply is named without its maker', () => {
  expect(modelUsedLabel('x-ai/grok-4.20-beta')).toBe('Grok 4.20 Beta');
  expect(modelUsedLabel('assistant (catalogue: openai/gpt-4o-mini)')).toBe('GPT-4o Mini');
});
