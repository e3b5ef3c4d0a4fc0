/*
 * Runs the optimization and the analysis of prompts as a newly signed-in user against a test
 * service, which can be told to fail.
 */
import { prepareService, signInNewUser } from '@/testing/testUser';
import { analyzePrompt } from './promptAnalysis';
import { optimizePromptStream } from './promptOptimization';

let userId = '';

beforeAll(async () => {
  userId = (await signInNewUser()).id;
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

const fail = (fault: object) =>
  prepareService('/local/faults', { for: userId, path: '/api/recipes', ...fault });

const AMENDED = 'Greet {{name}}.\n\nBe brief, be warm and sign with your first name only';

/**
 * Checks the final result in every scenario and returns the pieces, so that each test can judge
 * how they arrived.
 */
async function amend() {
  const pieces: string[] = [];
  const result = await optimizePromptStream('Greet {{name}}', {
    amendmentInstructions: AMENDED.split('\n\n')[1],
    onDelta: (piece) => pieces.push(piece),
  });
  expect(result).toEqual({ originalPrompt: 'Greet {{name}}', optimizedPrompt: AMENDED });
  return pieces;
}

test('an optimisation arrives piece by piece', async () => {
  // Splits the text into words with the whitespace before them: "Greet", " {{name}}.", "\n\nBe"
  // and so on.
  expect(await amend()).toEqual(AMENDED.match(/\s*\S+/g));
});

test.each([0, 200])('if the connection breaks after %i ms, it is fetched again in one piece', async (cut) => {
  await fail({ cut });
  // Looks only at the last piece, because others may have arrived before the break. The second
  // attempt delivers the whole text at once.
  expect((await amend()).at(-1)).toBe(AMENDED);
});

test('a refused request isn’t retried', async () => {
  await fail({ status: 500 });
  await expect(amend()).rejects.toMatchObject({ httpStatus: 500 });
});

test('an analysis is read in camel case and snake case, and its variables are completed', async () => {
  // The `_0_` in the id is the variable's index, added by `withIdAndName`.
  expect(await analyzePrompt('Research the latest on {{topic}}')).toMatchObject({
    variables: [{ id: expect.stringMatching(/^var_\d+_0_/), name: 'topic', type: 'text', required: true }],
    modelRecommendation: { suggested_ai_mode: 'research', web_search_recommended: true },
    toolSuggestions: [{ tool: 'webSearch', recommended: true }],
  });
});
