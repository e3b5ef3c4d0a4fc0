// Prepares the run of a recipe: the service fills in its prompt, and its contexts are collected (the service calls them
// projects). Another user's context must first be equipped: added to the user's own list.

import type { SelectedProject } from '@/chat/data/chatScope';
import { showEquipped } from '@/contexts/data/contextToggles';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { getClientTimezone } from '@/services/device/system/timezone';
import { makeSure } from '@/services/makeOnce';
import { asNumber, asOneOf, asRecord, asRecords, asText, asTexts, isRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import type { PendingRecipe, RecipeSettings } from '../stores/pendingRecipe';
import type { RecipeValues } from '../stores/recipeInputs';
import { getRecipeIcon } from './recipeIcon';
import { isRecipeOptionEnabled, type RecipeRecord } from './recipeRecord';
import type { FilledRecipeVariable, RecipeFileAttachment } from './recipeRuntime';

type Fields = Record<string, unknown>;

/**
 * Has a class of its own, so that callers can tell an empty prompt from a failed request.
 */
export class NoPromptError extends Error {
  override name = 'NoPromptError';
}

export type FilledRecipe = {
  recipe: RecipeRecord;
  /** The prompt as filled in on the device, in case the service returns none. */
  finalPrompt: string;
  filledVariables: FilledRecipeVariable[];
  attachments: RecipeFileAttachment[];
  values?: RecipeValues;
};

/**
 * Each field has a fallback, so a sparse record still gives a complete project. A missing slug
 * becomes the id, and `isCommunity` needs a real `true`, not just a truthy value.
 */
const readContext = (context: Fields): SelectedProject => ({
  id: asText(context.id) ?? '',
  name: asText(context.name) ?? '',
  slug: asText(context.slug) ?? asText(context.id) ?? '',
  icon: asText(context.icon) ?? '📁',
  color: asText(context.color) ?? '#3b82f6',
  documentCount: asNumber(context.documentCount) ?? 0,
  isCommunity: context.isCommunity === true,
  creatorUsername: asText(context.creatorUsername),
});

/**
 * The service's answer comes first, then the recipe's own values, then fixed defaults.
 */
function readSettings(response: Fields, recipe: RecipeRecord): RecipeSettings {
  const { reasoning, webSearch } = asRecord(response.options);
  const reasoningEnabled = isRecipeOptionEnabled(reasoning);
  const effort = asOneOf(['low', 'medium', 'high'] as const, asRecord(reasoning).effort) ?? 'medium';
  const searchMode = asOneOf(['auto', 'quick', 'research'] as const, asRecord(webSearch).mode) ?? 'quick';
  // Anything but "agent" counts as standard. The mode has to be settled first, as it decides which
  // of the recipe's two model ids is used.
  const mode = (asText(response.mode) ?? recipe.mode) === 'agent' ? 'agent' : 'standard';
  const ownModel = mode === 'agent' ? recipe.agent_model_id : recipe.model_id;
  // Effort and search mode are left undefined when their option is off. Reasoning that is on but
  // names no known effort gives "medium".
  return {
    modelId: asText(response.model_id) ?? ownModel ?? undefined,
    mode,
    reasoningEnabled,
    reasoningEffort: reasoningEnabled ? effort : undefined,
    searchMode: isRecipeOptionEnabled(webSearch) ? searchMode : undefined,
  };
}

/**
 * Resolves to true just for the equip button. Dismissing must resolve too, or `prepareRun` would
 * wait forever. If a button has already answered, the later call changes nothing, as a promise
 * keeps its first result.
 */
function askToEquip(count: number) {
  const { text, formatNumber } = currentCopy(getRecipeDetailCopy);
  return new Promise<boolean>((resolve) =>
    showAlert(
      text('alert.equipTitle'),
      text(count === 1 ? 'alert.equipOne' : 'alert.equipDescription', { count: formatNumber(count) }),
      [
        { text: text('action.continueWithout'), style: 'cancel', onPress: () => resolve(false) },
        { text: text('action.equip'), onPress: () => resolve(true) },
      ],
      { onDismiss: () => resolve(false) },
    ),
  );
}

/** Returns the contexts that could be equipped. If the service refuses, the recipe runs without them. */
async function equip(contexts: SelectedProject[], signal: AbortSignal) {
  try {
    const body = { project_ids: contexts.map(({ id }) => id) };
    const response = await makeSure(() => callApi(apiPath`contexts/equip/batch`, { body, signal }));
    // Contexts that were equipped before count as well, so a request that is repeated after a lost
    // response still gives the full list.
    const equippedIds = [...asTexts(response.equipped), ...asTexts(response.already_equipped)];
    for (const id of equippedIds) showEquipped(id, true);
    // Keeps what the service confirmed: if a and b were requested and just a is listed, b is left
    // out of the run.
    return contexts.filter(({ id }) => equippedIds.includes(id));
  } catch (error) {
    // A status of 300 or more means that the service answered and said no, for example with 400.
    // Other failures, such as an abort, are thrown again and end the run.
    const isRefusal = error instanceof ApiError && error.httpStatus >= 300;
    if (!isRefusal) throw error;
    const { text } = currentCopy(getRecipeDetailCopy);
    showAlert(text('alert.equipFailed'), text('alert.equipFailedDescription'));
    return [];
  }
}

/** Returns the contexts that the user and the recipe's author have chosen. Asks before new ones are equipped. */
async function resolveContexts(response: Fields, signal: AbortSignal) {
  const authorsContexts = asRecords(response.baked_context_attachments, asRecord);
  const available = authorsContexts
    .filter(({ availability }) => availability === 'available')
    .map(readContext);
  const equippable = authorsContexts
    .filter(({ availability, canEquip }) => availability === 'equip_required' && canEquip === true)
    .map(readContext);
  // No question appears if there is nothing to equip or the run was already cancelled. The signal
  // is checked again below, as the run may be cancelled while the alert is open.
  const agreed = equippable.length > 0 && !signal.aborted && (await askToEquip(equippable.length));
  // The user's own choices come first and are marked as not from the community, whatever the
  // response says.
  return [
    ...asRecords(response.project_attachments, (context) => ({
      ...readContext(context),
      isCommunity: false,
      creatorUsername: null,
    })),
    ...available,
    ...(agreed && !signal.aborted ? await equip(equippable, signal) : []),
  ];
}

/**
 * First asks the service for the prompt and options, then collects the contexts. The one signal
 * covers both steps.
 */
export async function prepareRun(filled: FilledRecipe, signal: AbortSignal): Promise<PendingRecipe> {
  const { recipe, filledVariables } = filled;
  // An empty `submissionValue` falls back to the shown value. If two variables share a name, the
  // later one wins.
  const variables = Object.fromEntries(
    filledVariables.map(({ name, value, submissionValue }) => [name, submissionValue || value]),
  );
  const response = await makeSure(() =>
    callApi(apiPath`recipes/${recipe.id}/use`, {
      changesNothing: true,
      body: { variables, timezone: getClientTimezone() },
      signal,
    }),
  );
  const prompt = asText(response.resolved_prompt) ?? filled.finalPrompt;
  // Unknown launch modes become a chat. The check for an empty prompt comes before
  // `resolveContexts`, so that nobody is asked to equip contexts for a run that can't start.
  const launchMode = response.launch_mode === 'live_voice' ? 'live_voice' : 'chat';
  // A call needs no prompt, as it also gets the recipe's description.
  if (!prompt.trim() && launchMode === 'chat') throw new NoPromptError();

  // The metadata keeps the values as the user saw them. What was sent in their place is removed,
  // as the service has already received it.
  return {
    metadata: {
      id: recipe.id,
      name: recipe.title,
      icon: recipe.icon ? getRecipeIcon(recipe.icon) : '',
      color: recipe.color ?? '',
      description: recipe.description ?? undefined,
      variables: filledVariables.map(({ submissionValue: _sent, ...shown }) => shown),
    },
    prompt,
    settings: readSettings(response, recipe),
    attachments: filled.attachments,
    selectedProjects: await resolveContexts(response, signal),
    launchMode,
    launchOptions: isRecord(response.options) ? response.options : null,
    launchModeNotice: asText(response.launch_mode_notice),
    values: filled.values,
  };
}
