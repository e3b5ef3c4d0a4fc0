// Simulates the models from which a user can choose, with favourites and recent ones.

import { type Fields, readFields, readList, readText, readTexts } from '../../core/read';
import { type Area, oncePerService, type Service } from '../../core/service';
import { daysAgo, now } from '../../core/time';
import type { ModelAccess } from '../../records/bench';
import { modelCatalogue } from '../../records/modelCatalogue';
import { memberships } from '../account/organisations';

/**
 * The unique pair makes a second insert of the same favourite fail, so a model is either starred
 * once or not at all.
 */
const favourites = oncePerService(({ tables }) =>
  tables.add({
    name: 'user_favorite_models',
    owner: 'user_id',
    unique: [['user_id', 'model_id']],
    newRow: () => ({ user_id: '', model_id: '', created_at: now() }),
  }),
);

/**
 * One row for each user and model. Using a model again updates `used_at` instead of adding a row,
 * so `listModels` finds a single time.
 */
const recents = oncePerService(({ tables }) =>
  tables.add({
    name: 'user_recent_models',
    owner: 'user_id',
    unique: [['user_id', 'model_id']],
    newRow: () => ({ user_id: '', model_id: '', used_at: now(), use_count: 1 }),
  }),
);

/**
 * The models offered to each user, set when the user is created. Until then a user has no entry,
 * and the readers below have to cope with that.
 */
const modelsByUser = oncePerService(() => new Map<string, Fields[]>());

/**
 * Combines the user's models with the rows of the two tables on every call, so a change to a
 * favourite shows at the next read. The result is undefined for a user without a list.
 * Organisation rules are not applied here, but in `modelAccessOf`.
 */
export function listModels(service: Service, user_id: string) {
  const isOwn = (row: { user_id: string }) => row.user_id === user_id;
  const starred = new Set(
    favourites(service)
      .rows(isOwn)
      .map(({ model_id }) => model_id),
  );
  const used = new Map(
    recents(service)
      .rows(isOwn)
      .map(({ model_id, used_at }) => [model_id, used_at]),
  );
  return modelsByUser(service)
    .get(user_id)
    ?.map((model) => {
      const id = readText(model.id);
      // The marks come after the spread because the stored model may carry its own, which only
      // served to fill the tables. The rows decide from then on.
      return { ...model, is_favorite: starred.has(id), last_used_at: used.get(id) ?? null };
    });
}

/**
 * Returns the models that an ordinary user can choose, and which features are allowed. Both follow the rules of the
 * user's organisation.
 */
export function modelAccessOf(service: Service, userId: string): ModelAccess {
  // Users without a membership have no policies, so nothing is blocked or switched off for them.
  const policies = readList(memberships(service).get(userId)?.policies).map(readFields);
  const policyFor = (key: string) => policies.find(({ policy_key }) => policy_key === key);
  // Has three outcomes: undefined without such a policy, otherwise whether the policy names the
  // model. The filter below relies on the difference between undefined and false.
  const isListed = (key: string, model: Fields) =>
    policyFor(key) &&
    readTexts(readFields(policyFor(key)?.policy_value).models).includes(readText(model.openrouter_id));
  return {
    models: (modelsByUser(service).get(userId) ?? []).filter(
      (model) =>
        model.is_selectable !== false &&
        !model.admin_only &&
        // Without an allowlist, this is undefined, and all models are allowed.
        isListed('model_allowlist', model) !== false &&
        !isListed('model_blocklist', model),
    ),
    // A feature is forbidden only if its policy says `enabled: false`. Without a policy it is
    // allowed.
    isAllowed: (feature) => readFields(policyFor(feature)?.policy_value).enabled !== false,
  };
}

const models: Area = (_app, service) => {
  service.docs.describeTestUserOption(
    'models: […]',
    'the models that the user can choose from, instead of the usual ones',
  );
  // Gives each new user a list of models, then turns the marks on those models into table rows.
  // The rows are needed because `listModels` takes the marks from the tables alone.
  service.onNewUser(({ id: user_id }, options) => {
    // A list in the options replaces the catalogue entirely; it isn't merged with it.
    const catalogue = Array.isArray(options.models) ? options.models.map(readFields) : modelCatalogue;
    // The option `workspace` adds favourites and recently used models.
    const offered = options.workspace ? catalogue.map(markUsed) : catalogue;
    modelsByUser(service).set(user_id, offered);
    for (const { id, is_favorite, last_used_at } of offered) {
      const model_id = readText(id);
      if (is_favorite) favourites(service).insert({ user_id, model_id });
      if (last_used_at) recents(service).insert({ user_id, model_id, used_at: readText(last_used_at) });
    }
  });
};

/**
 * Returns a copy, since the catalogue is shared by all users and must not take on one user's
 * marks.
 */
function markUsed(model: Fields): Fields {
  const id = readText(model.openrouter_id);
  // The order is the order of use, latest first. The third entry has rank 2 and was used 2 * 2 + 1
  // = 5 days ago. A model that isn't listed has rank -1 and no time.
  const recentRank = [
    'google/zenith-3-dash',
    'mistral/tramontane-3',
    'halden/swift-3',
    'google/overture-3',
  ].indexOf(id);
  return {
    ...model,
    is_favorite: ['anthropic/ballad-4', 'openai/lantern-5', 'black-forest-labs/ember-2'].includes(id),
    last_used_at: recentRank < 0 ? null : daysAgo(recentRank * 2 + 1),
  };
}

export default models;
