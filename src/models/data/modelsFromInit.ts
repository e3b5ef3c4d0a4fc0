/*
 * Derives what the app needs to know about models from the start-up payload: the sorted list that
 * the user may choose from, its favourites and recent ones, the defaults and the normalised
 * preferences. `describeModels` does the work, and a WeakMap keeps its result for each payload
 * object. The hooks and the getter for code outside React read through that cache, so they share
 * the same arrays. Until data arrives, `useModelsFromInit` serves the description of an empty
 * payload.
 */
import { asRecord, asText } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { useUserInit } from '@/services/user/userInit';
import { type ModelInfo, parseUserInitPayload, type UserInitPayload } from '@/services/user/userInitPayload';
import {
  DEFAULT_CHAT_MODE,
  isSelectable,
  normalizeAIModePreferences,
  normalizeChatModeRouting,
} from './chatModes';
import { filterModelsByPolicies } from './modelPolicies';
import { resolveChatModeSelection } from './resolveChatModeSelection';

// The models in the user's start-up data ("init").

const MAX_RECENT_MODELS = 10;
const MAX_RECENT_IN_MENU = 5;

const byName = (one: ModelInfo, other: ModelInfo) => one.name.localeCompare(other.name);
/**
 * A model without a position counts as 999, after those with a smaller one. Equal positions give
 * 0, which is falsy, so the name decides.
 */
const byPosition = (one: ModelInfo, other: ModelInfo) =>
  (one.sort_order ?? 999) - (other.sort_order ?? 999) || byName(one, other);
/**
 * Newest first. A date that can't be parsed gives NaN, which `sort` treats as a tie; `lastUsed`
 * drops models with a null date before it sorts.
 */
const byLastUse = (one: ModelInfo, other: ModelInfo) =>
  Date.parse(other.last_used_at ?? '') - Date.parse(one.last_used_at ?? '');

/** Returns the models that the user may choose, in the catalogue's order. */
export const selectModelsFromInit = ({ profile, models, enterprise }: UserInitPayload): ModelInfo[] =>
  filterModelsByPolicies(models, enterprise?.policies)
    .filter((model) => isSelectable(model) && (profile.is_admin || !model.admin_only))
    .map((model) => ({ ...model, is_recent: model.last_used_at !== null }))
    .sort(byPosition);

/**
 * `filter` makes a new array, so the sort doesn't reorder the shared catalogue. The cut comes
 * last, to keep the newest.
 */
const lastUsed = (models: ModelInfo[], count: number) =>
  models
    .filter((model) => model.is_recent)
    .sort(byLastUse)
    .slice(0, count);

/**
 * The default model is looked up in the filtered list. If a policy removes it, `defaultModel` is
 * undefined while `defaultModelId` still has its id.
 */
export function describeModels(payload: UserInitPayload) {
  const { profile, chat_mode_routing } = payload;
  const models = selectModelsFromInit(payload);
  return {
    models,
    favoriteModels: models.filter((model) => model.is_favorite).sort(byName),
    recentModels: lastUsed(models, MAX_RECENT_IN_MENU),
    defaultModel: models.find((model) => model.openrouter_id === profile.default_model_id),
    defaultModelId: profile.default_model_id,
    /** As the service has sent it: this version of the app may not know the mode. */
    defaultChatMode:
      profile.default_chat_mode ?? asText(asRecord(chat_mode_routing).default_mode) ?? DEFAULT_CHAT_MODE,
    aiModePreferences: normalizeAIModePreferences(profile.ai_mode_preferences),
    chatModeRouting: normalizeChatModeRouting(chat_mode_routing),
  };
}

export type UserModels = ReturnType<typeof describeModels>;

/**
 * Keyed by the payload object itself: a new payload gets a new description, and the old entry can
 * be garbage-collected along with its payload.
 */
const descriptions = new WeakMap<UserInitPayload, UserModels>();

/** Cached, because many components need the sorted catalogue. */
function describeCached(payload: UserInitPayload) {
  // Callers get the same object for the same payload, so they must copy its arrays before sorting
  // them.
  const description = descriptions.get(payload) ?? describeModels(payload);
  descriptions.set(payload, description);
  return description;
}

/**
 * Built once, so that the fields keep their identity between renders while there is no data.
 */
const emptyDescription = describeModels(parseUserInitPayload({}));

/**
 * The returned object is new on each render, but its fields aren't while the payload stays the
 * same. Let effects depend on the fields.
 */
export function useModelsFromInit() {
  const { data = emptyDescription, isLoading } = useUserInit(true, describeCached);
  return { ...data, isLoading };
}

/** For code outside React. Returns undefined until the start-up data has loaded. */
export function getModelsFromInit(): UserModels | undefined {
  // Reads the query cache without fetching or subscribing, so the caller doesn't hear of later
  // changes.
  const payload = queryClient.getQueryData<UserInitPayload>(queryKeys.userInit);
  return payload && describeCached(payload);
}

/** Resolves a mode, by default the user's own, to a model. */
export const resolveModeFor = (user: UserModels, aiMode?: string | null) =>
  resolveChatModeSelection({
    aiMode: aiMode ?? user.defaultChatMode,
    models: user.models,
    favoriteModelIds: user.favoriteModels.map(({ id }) => id),
    preferences: user.aiModePreferences,
    routing: user.chatModeRouting,
  });

const selectModels = (payload: UserInitPayload) => describeCached(payload).models;
/**
 * Builds a new list each time it runs, of at most 10 models, against 5 in `recentModels`.
 */
const selectRecents = (payload: UserInitPayload) => lastUsed(selectModels(payload), MAX_RECENT_MODELS);

export const useModels = () => useUserInit(true, selectModels);

export const useRecentModels = () => useUserInit(true, selectRecents);
