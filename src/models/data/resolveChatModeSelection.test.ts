/*
 * Checks which model wins for a mode, using a small catalogue in which price, position and
 * abilities pull in different directions. Each row of the table overrides parts of one base
 * request, made by `resolve`, and names the routing id that should win. The helpers above the
 * table build those overrides. A last test covers the mode itself: its fallback, and the settings
 * that remain without a model.
 */
import { testModel } from '@/testing/testModel';
import { type ChatModeRequest, resolveChatModeSelection } from './resolveChatModeSelection';

/**
 * `a/listed` costs the most of the models with a price here, so if it wins for `fast`, the price
 * didn't decide. `d/withdrawn` can't be selected at all.
 */
const models = [
  testModel('a/listed', { supports_reasoning: true, credits_per_message: 9, sort_order: 9 }),
  testModel('b/cheap', { credits_per_message: 1, sort_order: 2 }),
  testModel('b/cheap-and-early', { credits_per_message: 1, sort_order: 1 }),
  testModel('c/dear', { supports_reasoning: true, credits_per_message: 8, sort_order: 3 }),
  testModel('d/withdrawn', { is_selectable: false }),
  testModel('e/painter', { supports_image_generation: true }),
  testModel('f/composer', { supports_audio_output: true, music_generation_provider: 'fal' }),
];

/**
 * The first candidate isn't in the catalogue and the second can't be selected, so `a/listed` is
 * the first usable one.
 */
const listing = { models: { candidates: ['gone/away', 'd/withdrawn', 'a/listed'] } };
/**
 * The last test expects this default, `code`, for a missing or unknown mode.
 */
const routing = { default_mode: 'code', modes: { fast: listing, plan: listing, code: listing } };
/**
 * Names no candidates, which leaves the choice to the score.
 */
const unlisted = { routing: {} };
/**
 * The cases give the model either by its `id` ("id:b/cheap") or by its routing id ("b/cheap");
 * both should be found.
 */
const prefers = (mode: string, model_id: string, ranking_preferences = {}) => ({
  aiMode: mode,
  preferences: { mode_mappings: { [mode]: { model_id } }, ranking_preferences },
});
const ranks = (ranking_preferences: object) => ({ preferences: { ranking_preferences } });
/**
 * Favourites are compared with a model's `id`, not with its routing id.
 */
const starsDear = { favoriteModelIds: ['id:c/dear'] };

/**
 * The request is spread last and replaces whole fields, so a case's `preferences` aren't merged
 * with another's.
 */
const resolve = (request: Partial<ChatModeRequest>) =>
  resolveChatModeSelection({ aiMode: 'fast', models, routing, preferences: null, ...request });

// For `fast`, the score is minus the price and minus a thousandth of the position. Without
// routing, `b/cheap-and-early` gets −1.001, `b/cheap` −1.002 and `c/dear` −8.003. A favourite's 20
// points lift `c/dear` to 11.997, and a preferred provider's 12 lift it to 3.997. For `plan`,
// neither bonus counts, and `c/dear` (9.997) beats `a/listed` (9.991) by its position.
test.each<[string, Partial<ChatModeRequest>, string | undefined]>([
  [
    'a model of the routing comes before all others',
    { ...starsDear, ...ranks({ preferred_providers: ['c'] }) },
    'a/listed',
  ],
  [
    'if the routing has none, the cheapest model is used, and the first of equal ones',
    unlisted,
    'b/cheap-and-early',
  ],
  ['a favourite counts more than the price', { ...unlisted, ...starsDear }, 'c/dear'],
  [
    'a favourite doesn’t count if the user has turned that off',
    { ...unlisted, ...starsDear, ...ranks({ prefer_favorites: false }) },
    'b/cheap-and-early',
  ],
  [
    'a preferred provider counts more than the price',
    { ...unlisted, ...ranks({ preferred_providers: ['C'] }) },
    'c/dear',
  ],
  ['models of a blocked provider aren’t used', ranks({ blocked_providers: ['A'] }), 'b/cheap-and-early'],
  [
    'the user’s model for Thinking is used even if it can’t reason',
    prefers('deep_think', 'id:b/cheap'),
    'b/cheap',
  ],
  ['the user’s model for images is ignored if it can’t make any', prefers('images', 'b/cheap'), 'e/painter'],
  ['if the user’s model is missing, another one is used', prefers('fast', 'gone/away'), 'a/listed'],
  [
    'if the user’s model is missing and fallbacks are off, there is none',
    prefers('fast', 'gone/away', { allow_fallbacks: false }),
    undefined,
  ],
  [
    'the chat’s own model replaces the preference',
    { ...prefers('fast', 'b/cheap'), modeModelId: 'c/dear' },
    'c/dear',
  ],
  [
    'plans ignore the user’s model and blocked providers',
    prefers('plan', 'c/dear', { blocked_providers: ['a'] }),
    'a/listed',
  ],
  [
    'plans ignore favourites and preferred providers',
    {
      ...unlisted,
      ...ranks({ preferred_providers: ['a'] }),
      aiMode: 'plan',
      favoriteModelIds: ['id:a/listed'],
    },
    'c/dear',
  ],
  ['music needs a model of a certain provider', { aiMode: 'music' }, undefined],
])('%s', (_, request, expected) => {
  // `resolvedModel` is null if no model fits, and `?.` turns that into the undefined of the table.
  expect(resolve(request).resolvedModel?.openrouter_id).toBe(expected);
});

test('an old, missing or unknown mode also has a model, and a mode without a model keeps its settings', () => {
  expect(['best', null, 'telepathy'].map((aiMode) => resolve({ aiMode }).aiMode)).toEqual([
    'deep_think',
    'code',
    'code',
  ]);
  // The settings come from the mode's presets, not from the model, so an empty catalogue doesn't
  // affect them.
  expect(resolve({ aiMode: 'research', models: [] })).toMatchObject({
    resolvedModel: null,
    appliedPresets: { webSearchEnabled: true, webSearchMode: 'research' },
  });
});
