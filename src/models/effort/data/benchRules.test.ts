/*
 * Checks the bench's rules as plain functions, without rendering or requests. Objects shaped like
 * the service's reply go through `parseHarnessBench`, and the result feeds the setters, the model
 * lookup and the rows of the job cards. Route summaries, picker sections and benchmark addresses
 * are tested on literal values. Several tests join rows into one string, so that a wrong order
 * fails as well as wrong content.
 */
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import {
  type HarnessBenchChoices,
  setMediaModel,
  setMediaSetting,
  setRoleModel,
  setRoleReasoning,
  startCustomSetup,
} from './benchChoices';
import { modelIdForHarnessTurn } from './harnessBench';
import { summarizeRoutes } from './harnessRoutes';
import { mainModelRows, mediaRows } from './jobRows';
import { benchmarkLink } from './modelInformation';
import { parseHarnessBench } from './parseHarnessBench';
import { buildPickerRows } from './pickerRows';

test('changing the choices keeps the fields of other clients', () => {
  const stored = {
    customBase: 'x',
    roles: { driver: { model: 'a', reasoning: 'low' }, builder: { model: 'b' } },
  };
  // The parser adds `effort: undefined` here. `toEqual` ignores undefined fields, so the
  // comparisons with `stored` still hold.
  const saved = parseHarnessBench({ stored }).stored;

  const unpinned = setRoleModel(saved, 'driver', 'auto');
  expect(unpinned).toEqual({
    customBase: 'x',
    roles: { driver: { reasoning: 'low' }, builder: { model: 'b' } },
  });
  // With the model already gone, removing the thinking level leaves the driver's entry empty, so
  // the whole entry goes. The step before kept it for its "low".
  expect(setRoleReasoning(unpinned, 'driver', 'auto').roles).toEqual({ builder: { model: 'b' } });
  expect(setMediaModel(setMediaModel(saved, 'video', 'v'), 'video', 'auto')).toEqual({
    ...stored,
    media: {},
  });
  expect(startCustomSetup(saved)).toEqual({
    customBase: 'x',
    effort: 'custom',
    roles: { driver: stored.roles.driver },
  });
  expect(saved).toEqual(stored);
});

test('settings are stored as booleans and numbers, and music has none', () => {
  // Only plain digits become numbers, so the ratio, the negative number and the decimal stay text.
  const values = ['1024', 'true', '4:3', '-1', '1.5'];
  // The prefix keeps "1024" from being an integer-like key, which `Object.values` would list ahead
  // of the others whatever the order of insertion.
  const choices = values.reduce<HarnessBenchChoices>(
    (before, value) => setMediaSetting(before, 'image', `is ${value}`, value),
    {},
  );
  expect(Object.values(choices.mediaSettings?.image ?? {})).toEqual([1024, true, '4:3', '-1', '1.5']);
  expect(setMediaSetting(choices, 'music', 'tempo', '90')).toBe(choices);
});

const driver = (model?: string) => ({ role: 'driver', model });

// The order of precedence for the level "quality": the entry's own model, the driver among its
// roles wherever it stands, the preview if the bench is for that level, then the fallback. In the
// fourth case, the empty list still counts as an answer, so the preview isn't consulted. In the
// fifth, the preview belongs to another level.
test.each([
  [{ mainModels: { quality: { model: 'main', roles: [driver('other')] } } }, 'main'],
  [{ mainModels: { quality: { roles: [{ role: 'builder', model: 'b' }, driver('listed')] } } }, 'listed'],
  [{ effort: 'quality', preview: { roles: [driver('previewed')] } }, 'previewed'],
  [
    { effort: 'quality', preview: { roles: [driver('previewed')] }, mainModels: { quality: { roles: [] } } },
    'fallback',
  ],
  [{ effort: 'savings', preview: { roles: [driver('previewed')] } }, 'fallback'],
])('with the bench %j, the expected model is %s', (bench, model) => {
  expect(modelIdForHarnessTurn(parseHarnessBench(bench), 'quality', 'fallback')).toBe(model);
});

test('routes are summed up by their models, and listed by their hand-overs', () => {
  // The second id has "gpt" inside a longer word, which takes the last replacement of
  // `prettyHarnessModel`: "ai gpt4o" → "AI gpt4o" → "AI Gpt4o" → "AI GPT4o".
  const [gpt, other] = ['openai/gpt-5.4-mini', 'x/ai-gpt4o'];
  const first = { model: gpt, role: 'driver' };
  // Of the five routes, the second repeats the first and appears nowhere. The third changes only
  // the role, so it adds a hand-over but no name to the summary. The return to the first model is
  // listed again, yet `modelCount` stays 2.
  expect(
    summarizeRoutes([first, first, { model: gpt, role: 'builder', reason: 'Long' }, { model: other }, first]),
  ).toEqual({
    summary: 'GPT 5.4 Mini → AI GPT4o → GPT 5.4 Mini',
    modelCount: 2,
    handOvers: [`${gpt} · driver`, `${gpt} · builder · Long`, other, `${gpt} · driver`],
  });
});

describe('the job cards', () => {
  const options = {
    text: [
      { id: 'plain', label: 'Plain', thinking: { supported: false } },
      { id: 'deep', label: 'Deep', thinking: { levels: ['off', 'max', 'ultra'], alwaysOn: true } },
    ],
  };
  // The choices and the service's result are passed separately, so a case can pin one model while
  // the service reports another.
  const setup = (choices: HarnessBenchChoices, sent: object) => {
    const outcome = parseHarnessBench({ ...sent, options });
    return { choices, outcome, options: outcome.options, copy: getModelSetupSheetCopy('en') };
  };
  const resolved = { model: 'usual', label: 'Usual', reasoning: 'low' };

  // "plain" can't think, so its card has one row and no levels. "deep" always thinks, so "off" is
  // dropped, and "ultra" shows as its id because the copy has no name for it. An overruled pin
  // shows the replacement only if the service names one, while the levels offered remain those of
  // the pinned model. The unlisted "gone" gets the usual levels.
  test.each([
    [{}, {}, ['Auto', 'Auto'], 'Off Brief Balanced Thorough'],
    [{}, resolved, ['Auto — Usual', 'Auto — Brief'], 'Off Brief Balanced Thorough'],
    [{}, { refused: 'None allowed' }, ['Auto — None allowed', 'Auto'], 'Off Brief Balanced Thorough'],
    [{ model: 'plain' }, resolved, ['Plain'], undefined],
    [{ model: 'deep', reasoning: 'ultra' }, { overruled: true }, ['Deep', 'ultra'], 'Max ultra'],
    [{ model: 'deep' }, { ...resolved, overruled: true }, ['Usual', 'Auto — Brief'], 'Max ultra'],
    [{ model: 'gone' }, {}, ['gone', 'Auto'], 'Off Brief Balanced Thorough'],
  ])(
    'with the chosen model %j and the service’s result %j, the card shows %j',
    (pin, entry, values, levels) => {
      const rows = mainModelRows(
        setup({ roles: { driver: pin } }, { preview: { roles: [{ role: 'driver', ...entry }] } }),
      );
      expect(rows.map(({ value }) => value)).toEqual(values);
      expect(
        rows[1]?.picker.options
          .slice(1)
          .map(({ label }) => label)
          .join(' '),
      ).toBe(levels);
    },
  );

  test('a media job shows a refusal, and each setting by its label, its default or as it is', () => {
    const field = (key: string) => ({
      key,
      label: key,
      default: 1,
      options: [
        { value: '1', label: 'One' },
        { value: '4', label: 'Four' },
      ],
    });
    // "set" holds the number 4, which matches the option "4" only once it is turned into text.
    // "odd" holds false, which must not give way to the default, as only a missing value does.
    const check = {
      media: { capabilities: [{ capability: 'image', refused: 'No' }] },
      settings: { image: { fields: ['set', 'unset', 'odd'].map(field), values: { set: 4, odd: false } } },
    };
    expect(mediaRows(setup({}, check), 'image').map(({ value }) => value)).toEqual([
      'Not available',
      'Four',
      'One',
      'false',
    ]);
  });
});

test.each([
  ['', 'auto openai: e OpenAI: d Google: b f Acme: c Zed: a'],
  [' GOO ', 'Google: b f'],
  ['nothing', ''],
])('the picker lists for %j: %s', (query, expected) => {
  // "openai" and "OpenAI" share a rank, so their names decide between them. Acme and Zed are
  // unranked and come last, by name. Within Google, b and f keep the order given here.
  const providers = { a: 'Zed', b: 'Google', auto: null, c: 'Acme', d: 'OpenAI', e: 'openai', f: 'Google' };
  const rows = buildPickerRows(
    Object.entries(providers).map(([value, provider]) => ({ value, label: value, provider })),
    query,
  );
  expect(rows.map((row) => (row.kind === 'section' ? `${row.title}:` : row.key)).join(' ')).toBe(expected);
});

// The fourth address ends with the host's name but isn't a subdomain of it. In the fifth, the part
// before "@" is a user name, and the real host comes after it. The last has no scheme, so it can't
// be parsed as a URL.
test.each([
  ['https://scores.example/a', true],
  ['https://www.scores.example/a', true],
  ['http://scores.example/a', false],
  ['https://fakescores.example/a', false],
  ['https://scores.example@evil.example/', false],
  ['scores.example', false],
])('the benchmark link %s opens: %s', (address, opens) => {
  expect(benchmarkLink(address, 'scores.example')).toBe(opens ? address : null);
});
