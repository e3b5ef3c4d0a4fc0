/*
 * Tests the editor's rules as plain functions, without rendering anything. They cover what a
 * prompt asks for, which model and tools follow from that, how detected variables merge with the
 * author's, what is saved and read back, and which visibilities are offered. Models and recipes
 * pass through the app's own parsers, so the rules see data in the shape they get in use.
 */
import { readRecipe, readVariables } from '@/recipes/data/recipeRecord';
import { parseUserInitPayload } from '@/services/user/userInitPayload';
import { chooseExactModel } from './goals';
import { fieldsOfRecipe, getDefaultDraft, type RecipeDraft, recipeBodyOf } from './recipeDraft';
import { detectOutputTypeFromPrompt, getRecommendedModelId } from './recommendation';
import { mergeVariables } from './variables';
import { visibilityOptions } from './visibilityOptions';

/**
 * Each model gets its position as its id, so the second one is `m/1`. The given fields come last
 * and can override these.
 */
const modelsOf = (...models: object[]) =>
  parseUserInitPayload({
    models: models.map((model, id) => ({ id: `${id}`, openrouter_id: `m/${id}`, ...model })),
  }).models;

// Pins the edges of the matching: the logo decides when a video follows in a later sentence, while
// a plural, a decimal length or a podcast script leaves the output at chat.
test.each([
  ['Create a short video about cats', 'video'],
  ['Create three videos', 'chat'],
  ['Make a logo. Then a video.', 'image'],
  ['Generate a 2.5 minute video', 'chat'],
  ['Use TTS to read this', 'audio'],
  ['Write a podcast script', 'chat'],
  ['A text-toimage job', 'image'],
])('“%s” asks for %s', (prompt, output) => {
  expect(detectOutputTypeFromPrompt(prompt)).toBe(output);
});

test('the first model that can create the output is recommended, and of equal ones the free one', () => {
  const models = modelsOf(
    { sort_order: 0, supports_video_generation: true },
    { sort_order: 1 },
    { sort_order: 1, is_free: true },
  );
  // For chat, `m/0` is passed over although its sort order is the lowest, and the free `m/2` wins
  // over `m/1`, which has the same sort order.
  expect([getRecommendedModelId(models, 'chat'), getRecommendedModelId(models, 'video')]).toEqual([
    'm/2',
    null,
  ]);
});

test('an exact model decides the output, and keeps only the tools that it has', () => {
  const all = { enableReasoning: true, enableWebSearch: true, enableResearchMode: true };
  const models = modelsOf(
    { supports_web_search: true, supports_reasoning: true, is_free: true },
    { supports_image_generation: true, fal_model_id: 'x' },
  );
  // The first model supports reasoning but is free, which turns reasoning off. The second can
  // create images too, but its `fal_model_id` makes it a video model, and without web search it
  // loses the research mode as well.
  expect(models.map((model) => chooseExactModel(model, all))).toMatchObject([
    { outputType: 'chat', ...all, enableReasoning: false },
    { outputType: 'video', enableWebSearch: false, enableResearchMode: false },
  ]);
});

test('a detection keeps the author’s settings, and removes variables that the prompt no longer uses', () => {
  const text = (name: string, label?: string) => ({ id: `id-${name}`, name, type: 'text', label });
  const tone = { id: 'own', name: 'tone', type: 'select', label: 'Mood', options: ['Dry'] };
  const existing = [
    tone,
    text('topic', 'Topic'),
    text('gone'),
    { ...text('brief'), type: 'file' },
    text('place'),
  ];
  const detected = [{ ...text('topic', 'Subject'), type: 'textarea' }, text('tone', 'Tone')];
  // `tone` keeps the author's type, label and options, while `topic` takes the detected ones.
  // `gone` is neither detected nor in the prompt and disappears. `brief` isn't either, but stays
  // as a file, and `place` stays because the prompt uses `place.city`.
  expect(
    mergeVariables(existing, detected, { keepExistingType: false, prompt: '{{place.city}}' }),
  ).toMatchObject([{ label: 'Subject', type: 'textarea' }, tone, { name: 'brief' }, { name: 'place' }]);
});

describe('what is saved', () => {
  // Has both a model and a toolkit, so the cases below show which of them each mode leaves out.
  const chosen = {
    ...getDefaultDraft(),
    modelId: 'm/1',
    requiredToolkits: ['gmail'],
    enableWebSearch: true,
    enableResearchMode: true,
  };

  // A standard recipe saves its model without the toolkits, and an agent the reverse. With an
  // image as output, agent mode is ignored.
  test.each([
    [{}, { mode: 'standard', model_id: 'm/1', required_toolkits: [] }, ['webSearch', 'editor_preferences']],
    [{ isAgentMode: true }, { mode: 'agent', model_id: null, required_toolkits: ['gmail'] }, []],
    [{ isAgentMode: true, outputType: 'image' as const }, { is_agentic: false }, ['editor_preferences']],
  ])('of %j', (change, expected, options) => {
    const body = recipeBodyOf({ ...chosen, ...change });
    expect(body).toMatchObject(expected);
    expect(Object.keys(body.options)).toEqual(options);
  });

  const byMode = { selection_type: 'mode' as const, ai_mode: 'code', exact_model_id: null };
  // Together they give each saved field a value that it doesn't have in a new recipe.
  test.each<Partial<RecipeDraft>>([
    { ...chosen, requiredToolkits: [], enableReasoning: true, recipeModelSelection: byMode },
    { isAgentMode: true, agentModelId: 'gpt-5.4', requiredToolkits: ['gmail'] },
    { outputType: 'image', visibility: 'team', teamId: 't' },
    { visibility: 'enterprise', enterpriseId: 'e' },
  ])('is read back as it was chosen, with %j', (choices) => {
    // The spaces around the prompt are deliberate, as they must survive saving and reading.
    const fields = {
      ...getDefaultDraft(),
      ...choices,
      title: 'Notes',
      description: 'Of a day at sea',
      prompt: ' Sum up ',
      variables: readVariables([{ id: 'v', name: 'day' }]),
      icon: 'anchor',
      color: 'red',
      category: 'Work',
      tags: ['crew'],
      bakedContextIds: ['c'],
    };
    // Reading fills `exact_model_id` from the saved model even for a choice by mode: in the first
    // case it goes in as null and comes back as `m/1`.
    expect(fieldsOfRecipe(readRecipe(recipeBodyOf(fields)))).toEqual({
      ...fields,
      recipeModelSelection: { ...fields.recipeModelSelection, exact_model_id: fields.modelId },
    });
  });

  test('keeps the lists of an older recipe, which contains them as text', () => {
    // The mode has to be agent here, since a standard recipe would save an empty list of toolkits.
    const row = { mode: 'agent', variables: '[{"name":"a"}]', required_toolkits: '["gmail"]' };
    expect(recipeBodyOf(fieldsOfRecipe(readRecipe(row)))).toMatchObject({
      variables: [{ name: 'a' }],
      required_toolkits: ['gmail'],
    });
  });
});

const enterprise = {
  id: 'e',
  name: 'E',
  teams: [{ id: 't', name: 'T' }],
  restrict_public_sharing: false,
  policies: [],
};

// Without an enterprise, public is offered to admins, and to others only for a recipe that is
// already public. Restricted sharing removes unlisted as well. The joined text also checks the
// order.
test.each([
  [{ isAdmin: false }, undefined, 'private unlisted'],
  [{ isAdmin: true }, undefined, 'private unlisted public'],
  [{ isAdmin: false }, { visibility: 'public' as const, teamId: null }, 'private unlisted public'],
  [{ isAdmin: true, enterprise }, undefined, 'private enterprise unlisted team'],
  [
    { isAdmin: false, enterprise: { ...enterprise, restrict_public_sharing: true } },
    undefined,
    'private enterprise team',
  ],
])('the visibilities of author %#', (author, edited, offered) => {
  expect(
    visibilityOptions(author, edited)
      .map(({ value }) => value)
      .join(' '),
  ).toBe(offered);
});
