import { testModel } from '@/testing/testModel';
import { type ChatModeRequest, resolveChatModeSelection } from './resolveChatModeSelection';

const models = [
  testModel('a/listed', { supports_reasoning: true, credits_per_message: 9, sort_order: 9 }),
  testModel('b/cheap', { credits_per_message: 1, sort_order: 2 }),
  testModel('b/cheap-and-early', { credits_per_message: 1, sort_order: 1 }),
  testModel('c/dear', { supports_reasoning: true, credits_per_message: 8, sort_order: 3 }),
  testModel('d/withdrawn', { is_selectable: false }),
  testModel('e/painter', { supports_image_generation: true }),
  testModel('f/composer', { supports_audio_output: true, music_generation_provider: 'fal' }),
];

const listing = { models: { candidates: ['gone/away', 'd/withdrawn', 'a/listed'] } };
const routing = { default_mode: 'code', modes: { fast: listing, plan: listing, code: listing } };
const unlisted = { routing: {} };
const prefers = (mode: string, model_id: string, ranking_preferences = {}) => ({
  aiMode: mode,
  preferences: { mode_mappings: { [mode]: { model_id } }, ranking_preferences },
});
const ranks = (ranking_preferences: object) => ({ preferences: { ranking_preferences } });
const starsDear = { favoriteModelIds: ['id:c/dear'] };

const resolve = (request: Partial<ChatModeRequest>) =>
  resolveChatModeSelection({ aiMode: 'fast', models, routing, preferences: null, ...request });

test.each<[string, Partial<ChatModeRequest>, string | undefined]>([
  [
    'a listed candidate beats any score',
    { ...starsDear, ...ranks({ preferred_providers: ['c'] }) },
    'a/listed',
  ],
  ['without one the cheapest wins, then the earliest', unlisted, 'b/cheap-and-early'],
  ['a star outweighs the price', { ...unlisted, ...starsDear }, 'c/dear'],
  [
    'unless favourites aren’t preferred',
    { ...unlisted, ...starsDear, ...ranks({ prefer_favorites: false }) },
    'b/cheap-and-early',
  ],
  ['so does a preferred provider', { ...unlisted, ...ranks({ preferred_providers: ['C'] }) }, 'c/dear'],
  ['a blocked provider is out', ranks({ blocked_providers: ['A'] }), 'b/cheap-and-early'],
  ['a preferred thinker need not reason', prefers('deep_think', 'id:b/cheap'), 'b/cheap'],
  ['a preferred painter must paint', prefers('images', 'b/cheap'), 'e/painter'],
  ['a missing preference falls back', prefers('fast', 'gone/away'), 'a/listed'],
  ['unless it may not', prefers('fast', 'gone/away', { allow_fallbacks: false }), undefined],
  [
    'the chat’s own model replaces the preference',
    { ...prefers('fast', 'b/cheap'), modeModelId: 'c/dear' },
    'c/dear',
  ],
  ['a plan ignores mappings and blocks', prefers('plan', 'c/dear', { blocked_providers: ['a'] }), 'a/listed'],
  [
    'and bonuses',
    {
      ...unlisted,
      ...ranks({ preferred_providers: ['a'] }),
      aiMode: 'plan',
      favoriteModelIds: ['id:a/listed'],
    },
    'c/dear',
  ],
  ['music comes by one route only', { aiMode: 'music' }, undefined],
])('%s', (_, request, expected) => {
  expect(resolve(request).resolvedModel?.openrouter_id).toBe(expected);
});

test('an old, missing or unknown mode resolves too, and a mode without a model keeps its presets', () => {
  expect(['best', null, 'telepathy'].map((aiMode) => resolve({ aiMode }).aiMode)).toEqual([
    'deep_think',
    'code',
    'code',
  ]);
  expect(resolve({ aiMode: 'research', models: [] })).toMatchObject({
    resolvedModel: null,
    appliedPresets: { webSearchEnabled: true, webSearchMode: 'research' },
  });
});
