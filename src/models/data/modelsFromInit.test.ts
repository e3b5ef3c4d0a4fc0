/*
 * Checks which models of the catalogue a user sees, in what order, and which of them are
 * favourite, recent or default. The data goes through the real parser first, so fields that a case
 * leaves out get the parser's defaults. The helpers at the top fill in only what identifies a
 * model or policy.
 */
import { parseUserInitPayload } from '@/services/user/userInitPayload';
import { describeModels, selectModelsFromInit } from './modelsFromInit';

const model = (openrouter_id: string, fields: object = {}) => ({
  openrouter_id,
  name: openrouter_id,
  ...fields,
});
const policy = (policy_key: string, models?: string[], policy_type = 'model_access') => ({
  policy_type,
  policy_key,
  policy_value: { models },
});

const listed = (body: Record<string, unknown>) =>
  selectModelsFromInit(parseUserInitPayload(body)).map((listedModel) => listedModel.openrouter_id);

test('the catalogue is ordered by position, then by name', () => {
  // `late` has no position, yet comes after 5 and before 1000, although its name sorts after
  // `after-late`. So the default position lies between the two.
  const models = [
    model('late'),
    model('b', { sort_order: 5 }),
    model('a', { sort_order: 5 }),
    model('first', { sort_order: 1 }),
    model('after-late', { sort_order: 1000 }),
    model('off', { is_active: false }),
  ];
  expect(listed({ models })).toEqual(['first', 'a', 'b', 'late', 'after-late']);
  expect(listed({})).toEqual([]);
});

test('administrators also see the models reserved for them, but no inactive ones', () => {
  // `hidden` isn't selectable and stays out even for administrators, whereas `admin_only` depends
  // on the profile.
  const models = [
    model('hidden', { is_selectable: false }),
    model('internal', { admin_only: true }),
    model('open'),
  ];
  expect(listed({ models })).toEqual(['open']);
  expect(listed({ models, profile: { is_admin: true } })).toEqual(['internal', 'open']);
});

// An allowlist without models allows nothing, unlike no allowlist at all. If a model is on both
// lists, the blocklist wins. "gateway" matches b/2 by its second id, but "A/1" doesn't match a/1.
test.each([
  ['no rules', [], ['a/1', 'b/2', 'c/3']],
  ['an allowlist, also by the second id', [policy('model_allowlist', ['a/1', 'gateway'])], ['a/1', 'b/2']],
  ['an allowlist without models', [policy('model_allowlist')], []],
  ['a second allowlist', [policy('model_allowlist', ['a/1']), policy('model_allowlist', ['c/3'])], ['a/1']],
  ['a blocklist, exact to the letter', [policy('model_blocklist', ['gateway', 'A/1'])], ['a/1', 'c/3']],
  ['both lists', [policy('model_allowlist', ['a/1', 'c/3']), policy('model_blocklist', ['a/1'])], ['c/3']],
  ['rules about features', [policy('model_blocklist', ['a/1'], 'feature_gate')], ['a/1', 'b/2', 'c/3']],
])('an organisation with %s', (_, policies, expected) => {
  const models = [model('a/1'), model('b/2', { gateway_model_id: 'gateway' }), model('c/3')];
  expect(listed({ models, enterprise: { policies } })).toEqual(expected);
});

test('favourite, recent and default models', () => {
  // The days are shuffled, so the expected orders can only come from sorting. Both are two-digit
  // texts, so `day > '05'` stars just 06 and 07.
  const used = ['06', '02', '07', '01', '05', '03', '04'].map((day) =>
    model(`used-${day}`, { last_used_at: `2026-12-${day}T10:00:00Z`, is_favorite: day > '05' }),
  );
  const models = describeModels(
    parseUserInitPayload({
      models: [model('never'), ...used],
      profile: { default_model_id: 'gone', default_chat_mode: '' },
      chat_mode_routing: { default_mode: 'best' },
    }),
  );

  // Recent models are the newest five, while favourites keep the catalogue's order by name.
  expect(models.recentModels.map(({ name }) => name)).toEqual(
    ['07', '06', '05', '04', '03'].map((day) => `used-${day}`),
  );
  expect(models.favoriteModels.map(({ name }) => name)).toEqual(['used-06', 'used-07']);
  // No model has the id "gone", so there is no default model, but the id itself is kept.
  expect([models.defaultModel, models.defaultModelId]).toEqual([undefined, 'gone']);
  // The default chat mode keeps the old name as sent, while the routing translates it. With no
  // data at all, the mode is "fast".
  expect(models.defaultChatMode).toBe('best');
  expect(models.chatModeRouting.default_mode).toBe('deep_think');
  expect(describeModels(parseUserInitPayload({})).defaultChatMode).toBe('fast');
});
