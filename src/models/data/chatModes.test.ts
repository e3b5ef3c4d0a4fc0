/*
 * Checks that any input, however malformed, becomes complete routing or preferences. Bad parts are
 * expected to fall back separately while good ones beside them survive, and normalising a result
 * again must leave it unchanged.
 */
import { DEFAULT_CHAT_MODE_ROUTING, normalizeAIModePreferences, normalizeChatModeRouting } from './chatModes';

describe('the routing of modes to models', () => {
  test.each([undefined, null, [], 'fast', { modes: [] }])('%j results in the built-in routing', (sent) => {
    expect(normalizeChatModeRouting(sent)).toEqual(DEFAULT_CHAT_MODE_ROUTING);
  });

  // The version never falls below the built-in 2, and the text '3' doesn't count as a number.
  // Unknown default modes become "fast".
  test.each([
    [{ version: 5, default_mode: 'best' }, 5, 'deep_think'],
    [{ version: 1, default_mode: 'auto' }, 2, 'fast'],
    [{ version: '3', default_mode: 7 }, 2, 'fast'],
  ])('%j', (sent, version, default_mode) => {
    expect(normalizeChatModeRouting(sent)).toMatchObject({ version, default_mode });
  });

  test('the service’s route for a mode is used if it lists models', () => {
    const builtIn = DEFAULT_CHAT_MODE_ROUTING.modes;
    // Each entry is a different case: `code` mixes valid and invalid values, `images` has a
    // `models` record without candidates, `research` has presets but no models, and `best` is an
    // old name, which isn't translated when it is a key.
    const sent = {
      modes: {
        code: {
          models: { candidates: ['a/b', ' ', 3] },
          presets: { reasoning_enabled: false, reasoning_effort: 'huge', web_search_mode: 'quick' },
        },
        images: { models: {}, presets: { web_search_enabled: true } },
        research: { presets: { web_search_enabled: false } },
        best: { models: { candidates: ['x/y'] } },
      },
    };
    const routing = normalizeChatModeRouting(sent);

    expect(routing.modes).toEqual({
      ...builtIn,
      code: {
        models: { candidates: ['a/b'] },
        presets: { ...builtIn.code.presets, reasoning_enabled: false, web_search_mode: 'quick' },
      },
      // Image models neither reason nor search the web, whatever the service sends.
      images: { models: { candidates: [] }, presets: builtIn.images.presets },
    });
    expect(normalizeChatModeRouting(routing)).toEqual(routing);
  });
});

test('each of the user’s preferences is checked separately', () => {
  // The version is text, so it becomes 1. A blank model id counts as none, but the spaces around a
  // real one are kept.
  const preferences = normalizeAIModePreferences({
    version: '2',
    mode_mappings: { code: { model_id: ' a/b ' }, fast: { model_id: '  ' }, best: { model_id: 'x/y' } },
    ranking_preferences: { preferred_providers: ['openai', '', 4], allow_fallbacks: false },
  });

  expect(preferences.version).toBe(1);
  expect(Object.entries(preferences.mode_mappings).filter(([, { model_id }]) => model_id)).toEqual([
    ['code', { model_id: ' a/b ' }],
  ]);
  expect(preferences.ranking_preferences).toEqual({
    preferred_providers: ['openai'],
    blocked_providers: [],
    prefer_favorites: true,
    allow_fallbacks: false,
  });
  expect(normalizeAIModePreferences(preferences)).toEqual(preferences);
});
