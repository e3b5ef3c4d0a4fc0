import { DEFAULT_AGENT_MODEL, getAgentModelById } from '@/models/data/agentModels';
import { DEFAULT_CHAT_MODE } from '@/models/data/chatModes';
import {
  isRecipeOptionEnabled,
  RECIPE_VISIBILITIES,
  type RecipeRecord,
  readVariables,
} from '@/recipes/data/recipeRecord';
import { OUTPUT_TYPES, type OutputType } from '@/recipes/editor/data/prompts/localAnalysis';
import { isSame, mergeChange } from '@/services/mergeChange';
import { asAnyText, asFlag, asOneOf, asRecord, asText, asTexts } from '@/services/parse';

export const MAX_TITLE_LENGTH = 100;

/** The author chooses a goal (`ai_mode`), such as "research", or an exact model. */
export type RecipeModelSelection = {
  selection_type: 'mode' | 'exact_model';
  ai_mode: string | null;
  exact_model_id: string | null;
};

/** The fields of the editor, and of a stored draft. */
export type RecipeDraft = ReturnType<typeof readFields>;

/** The output types "video" and "audio" need an exact model. The goals "audio" and "music" have the type "chat". */
export const hasGoal = (outputType: OutputType) => outputType === 'chat' || outputType === 'image';

function readSelection(
  stored: unknown,
  modelId: string | null,
  outputType: OutputType,
): RecipeModelSelection {
  const { selection_type, ai_mode, exact_model_id } = asRecord(stored);
  const chosen = asOneOf(['mode', 'exact_model'] as const, selection_type);
  return {
    selection_type: hasGoal(outputType) ? (chosen ?? (modelId ? 'exact_model' : 'mode')) : 'exact_model',
    ai_mode: asText(ai_mode) ?? (outputType === 'image' ? 'images' : DEFAULT_CHAT_MODE),
    exact_model_id: asText(exact_model_id) ?? modelId,
  };
}

export function readFields(stored: Record<string, unknown>) {
  const modelId = asText(stored.modelId);
  const outputType = asOneOf(OUTPUT_TYPES, stored.outputType) ?? 'chat';
  return {
    prompt: asAnyText(stored.prompt) ?? '',
    /** The prompt that an undo restores. */
    originalPrompt: asAnyText(stored.originalPrompt) ?? '',
    /** What `prompt` is: a rewrite, a template, or the author's own or edited text (null). */
    inPlace: asOneOf(['rewrite', 'template'] as const, stored.inPlace) ?? null,
    variables: readVariables(stored.variables),
    title: asAnyText(stored.title) ?? '',
    description: asAnyText(stored.description) ?? '',
    icon: asText(stored.icon) ?? 'sparkles',
    color: asText(stored.color) ?? 'green',
    category: asText(stored.category) ?? 'Other',
    tags: asTexts(stored.tags),
    /** Contexts that every run of the recipe uses. */
    bakedContextIds: asTexts(stored.bakedContextIds),
    visibility: asOneOf(RECIPE_VISIBILITIES, stored.visibility) ?? 'private',
    enterpriseId: asText(stored.enterpriseId),
    teamId: asText(stored.teamId),
    modelId,
    agentModelId: getAgentModelById(asText(stored.agentModelId) ?? '')?.id ?? DEFAULT_AGENT_MODEL,
    outputType,
    isAgentMode: asFlag(stored.isAgentMode),
    requiredToolkits: asTexts(stored.requiredToolkits),
    enableWebSearch: asFlag(stored.enableWebSearch),
    enableResearchMode: asFlag(stored.enableResearchMode),
    enableReasoning: asFlag(stored.enableReasoning),
    recipeModelSelection: readSelection(stored.recipeModelSelection, modelId, outputType),
  };
}

export const getDefaultDraft = () => readFields({});

export function fieldsOfRecipe(recipe: RecipeRecord): RecipeDraft {
  const { webSearch, reasoning, editor_preferences } = asRecord(recipe.options);
  return readFields({
    ...recipe,
    prompt: recipe.prompt_template,
    bakedContextIds: recipe.baked_context_ids,
    enterpriseId: recipe.enterprise_id,
    teamId: recipe.team_id,
    modelId: recipe.mode === 'agent' ? null : recipe.model_id,
    agentModelId: recipe.agent_model_id,
    outputType: recipe.output_type,
    isAgentMode: recipe.mode === 'agent',
    requiredToolkits: recipe.required_toolkits,
    enableWebSearch: isRecipeOptionEnabled(webSearch),
    enableResearchMode: asRecord(webSearch).mode === 'research',
    enableReasoning: isRecipeOptionEnabled(reasoning),
    recipeModelSelection: asRecord(editor_preferences).model_selection,
  });
}

/** Agents never create images, video or audio. */
export const runsAsAgent = (fields: RecipeDraft) => fields.outputType === 'chat' && fields.isAgentMode;

/** Only plain chats have options for web search and reasoning. */
export const isPlainChat = (fields: RecipeDraft) => fields.outputType === 'chat' && !fields.isAgentMode;

const searchModeOf = (fields: RecipeDraft) => (fields.enableResearchMode ? 'research' : 'quick');

function optionsOf(fields: RecipeDraft) {
  if (runsAsAgent(fields)) return {};
  const { selection_type, ai_mode, exact_model_id } = fields.recipeModelSelection;
  const hasChatOptions = isPlainChat(fields);
  return {
    ...(hasChatOptions && fields.enableReasoning && { reasoning: { enabled: true } }),
    ...(hasChatOptions &&
      fields.enableWebSearch && { webSearch: { enabled: true, mode: searchModeOf(fields) } }),
    editor_preferences: {
      model_selection: {
        selection_type,
        ai_mode,
        exact_model_id: selection_type === 'exact_model' ? (exact_model_id ?? fields.modelId) : null,
      },
    },
  };
}

export type RecipeBody = ReturnType<typeof recipeBodyOf>;

/** Returns the recipe as the service stores it. */
export function recipeBodyOf(fields: RecipeDraft) {
  const isAgent = runsAsAgent(fields);
  return {
    title: fields.title.trim(),
    description: fields.description.trim() || null,
    prompt_template: fields.prompt,
    icon: fields.icon,
    color: fields.color,
    visibility: fields.visibility,
    enterprise_id: fields.visibility === 'enterprise' ? fields.enterpriseId : null,
    team_id: fields.visibility === 'team' ? fields.teamId : null,
    mode: isAgent ? ('agent' as const) : ('standard' as const),
    model_id: isAgent ? null : fields.modelId,
    agent_model_id: isAgent ? fields.agentModelId : null,
    output_type: fields.outputType,
    options: optionsOf(fields),
    category: fields.category || 'Other',
    tags: fields.tags,
    baked_context_ids: fields.bakedContextIds,
    variables: fields.variables,
    required_toolkits: isAgent ? fields.requiredToolkits : [],
    is_agentic: isAgent,
  };
}

/** Who can use the recipe. These fields are saved together and never merged. */
const AUDIENCE_FIELDS = ['visibility', 'enterprise_id', 'team_id'];

/**
 * Returns the fields that the author has changed since `recipe` was loaded, merged with other changes that were stored
 * meanwhile (`latestRecipe`).
 */
export function changesOf(
  body: RecipeBody,
  recipe: RecipeRecord,
  latestRecipe = recipe,
): Partial<RecipeBody> {
  const earlierBody: Record<string, unknown> = recipeBodyOf(fieldsOfRecipe(recipe));
  const latestBody: Record<string, unknown> = recipeBodyOf(fieldsOfRecipe(latestRecipe));
  // Other clients store more in these options, such as how much effort the reasoning takes.
  const { reasoning, webSearch } = asRecord(latestRecipe.options);
  latestBody.options = { ...asRecord(latestBody.options), reasoning, webSearch };
  const changed = Object.keys(body).filter(
    (name) => !isSame(body[name as keyof RecipeBody], earlierBody[name]),
  );
  const hasNewAudience = changed.some((name) => AUDIENCE_FIELDS.includes(name));
  const fieldsToSave = Object.entries(body).filter(
    ([name]) => changed.includes(name) || (hasNewAudience && AUDIENCE_FIELDS.includes(name)),
  );
  return Object.fromEntries(
    fieldsToSave.map(([name, value]) => [
      name,
      AUDIENCE_FIELDS.includes(name)
        ? value
        : mergeChange<unknown>(value, earlierBody[name], latestBody[name]),
    ]),
  );
}

/** Parameters that open a new chat with the recipe's settings, and its prompt in the composer. */
export const chatEntryOf = (fields: RecipeDraft) => ({
  chatId: 'new',
  initialPrompt: fields.prompt,
  recipeModelId: (runsAsAgent(fields) ? fields.agentModelId : fields.modelId) ?? '',
  recipeMode: runsAsAgent(fields) ? 'agent' : 'standard',
  recipeReasoning: String(fields.enableReasoning),
  recipeWebSearch: String(fields.enableWebSearch),
  recipeSearchMode: fields.enableWebSearch ? searchModeOf(fields) : 'auto',
});
