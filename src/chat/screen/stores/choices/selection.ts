import { saveChatSettings } from '@/chat/data/chatSettings';
import type { FullChat } from '@/chat/data/chats';
import { DEFAULT_AGENT_MODEL, getAgentModelById, MODEL_IOS_FALLBACK } from '@/models/data/agentModels';
import { readAutoModePreference, writeAutoModePreference } from '@/models/data/autoModePreference';
import { findModel, getModelCategory } from '@/models/data/catalogue';
import { type AIMode, asAIMode, DEFAULT_CHAT_MODE } from '@/models/data/chatModes';
import { resolveModeFor, type UserModels } from '@/models/data/modelsFromInit';
import { trackModelUsage } from '@/models/data/modelUsage';
import type { ChatModeSelection } from '@/models/data/resolveChatModeSelection';
import type { RecipeSettings } from '@/recipes/stores/pendingRecipe';
import { useStore } from '@/services/createStore';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { patch, type Stop, watch } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { chatDetailOf, chatIdOf, storedChatIdOf } from '../conversation/conversation';
import { openSheet } from '../sheets';
import { isRunning } from '../turn/turn';

export type ModelChoice = {
  modelId: string;
  /** The mode that led to the model; null if the user chose the model itself. */
  aiMode: AIMode | null;
};

export type TurnSettings = {
  isAgentMode: boolean;
  agentModel: string;
  searchMode: 'auto' | 'quick' | 'research';
  /** Whether research is fast, not deep. */
  researchFast: boolean;
  reasoningEnabled: boolean;
  reasoningEffort: 'off' | 'low' | 'medium' | 'high';
  /** Whether short prompts for images and videos are expanded. */
  enhancePromptEnabled: boolean;
};

export type Selection = ModelChoice &
  TurnSettings & {
    /**
     * Where the selection is from: the user's default mode, the chat's record, or a choice during this visit. The
     * chat's record replaces all but the last.
     */
    source: 'default' | 'chat' | 'visit';
    isAutoMode: boolean;
  };

export const FIRST_SELECTION: Selection = {
  modelId: MODEL_IOS_FALLBACK,
  aiMode: DEFAULT_CHAT_MODE,
  source: 'default',
  isAutoMode: false,
  isAgentMode: false,
  agentModel: DEFAULT_AGENT_MODEL,
  searchMode: 'auto',
  researchFast: true,
  reasoningEnabled: false,
  reasoningEffort: 'medium',
  enhancePromptEnabled: true,
};

export const selectionTypeOf = ({ aiMode }: ModelChoice): FullChat['selection_type'] =>
  aiMode ? 'mode' : 'exact_model';

export const setCatalogue = (chat: ChatSession, models?: UserModels) => chat.catalogue.set(models);

export const selectedModelOf = (chat: ChatSession) =>
  findModel(chat.catalogue.snapshot()?.models ?? [], chat.selection.snapshot().modelId);

export function useSelectedModel(chat: ChatSession) {
  const modelId = useStore(chat.selection, (selection) => selection.modelId);
  return findModel(useStore(chat.catalogue)?.models ?? [], modelId);
}

/** Whether the model's provider can expand short prompts for images and videos. */
export const expandsPrompts = (model?: ModelInfo) =>
  model?.image_generation_provider === 'fal' || Boolean(model?.fal_model_id);

export const changeTurnSettings = (chat: ChatSession, changes: Partial<Omit<TurnSettings, 'isAgentMode'>>) =>
  patch(chat.selection, changes);

export function setAgentMode(chat: ChatSession, isAgentMode: boolean) {
  if (isAgentMode) setAutoModeEnabled(chat, false);
  patch(chat.selection, { isAgentMode });
}

function setAutoModeEnabled(chat: ChatSession, isAutoMode: boolean) {
  patch(chat.selection, { isAutoMode });
  void writeAutoModePreference(isAutoMode ? 'on' : 'off');
}

/** Settings that the model doesn't support are off. */
function settingsOfMode({ aiMode, resolvedModel: model, appliedPresets: presets }: ChatModeSelection) {
  return {
    aiMode,
    modelId: model?.openrouter_id ?? MODEL_IOS_FALLBACK,
    searchMode: model?.supports_web_search && presets.webSearchEnabled ? presets.webSearchMode : 'auto',
    reasoningEnabled: Boolean(model?.supports_reasoning && !model.is_free && presets.reasoningEnabled),
    reasoningEffort: presets.reasoningEffort,
  } satisfies Partial<Selection>;
}

export const modelChoiceColumns = (choice: ModelChoice) => ({
  model_id: choice.modelId,
  selection_type: selectionTypeOf(choice),
  ai_mode: choice.aiMode,
});

function selectModel(chat: ChatSession, model: ModelInfo, changes: ModelChoice & Partial<Selection>) {
  patch(chat.selection, { ...changes, source: 'visit' });
  void trackModelUsage(model.id);
  const chatId = storedChatIdOf(chat);
  if (chatId) saveChatSettings(chatId, modelChoiceColumns(changes));
}

/** Returns false if no model for the mode is known. */
export function selectAiMode(chat: ChatSession, mode: AIMode, { keepAutoMode = false } = {}) {
  const catalogue = chat.catalogue.snapshot();
  const resolution = catalogue && resolveModeFor(catalogue, mode);
  if (!resolution?.resolvedModel) return false;

  if (!keepAutoMode) setAutoModeEnabled(chat, false);
  selectModel(chat, resolution.resolvedModel, { ...settingsOfMode(resolution), isAgentMode: false });
  return true;
}

export function selectAutoMode(chat: ChatSession) {
  setAutoModeEnabled(chat, true);
  selectAiMode(chat, chat.selection.snapshot().aiMode ?? DEFAULT_CHAT_MODE, { keepAutoMode: true });
}

export function selectExactModel(chat: ChatSession, model: ModelInfo) {
  setAutoModeEnabled(chat, false);
  selectModel(chat, model, { modelId: model.openrouter_id, aiMode: null });
  const category = getModelCategory(model);
  if (['image', 'video', 'music'].includes(category)) openSheet(chat, 'mediaSettings', category);
}

/** Returns an id such as "lab/model". One with a slash may be right even if the catalogue lacks it. */
export const findModelId = (chat: ChatSession, wanted?: string) =>
  findModel(chat.catalogue.snapshot()?.models ?? [], wanted)?.openrouter_id ??
  (wanted?.includes('/') ? wanted : undefined);

/** Agents have their own list of models. */
const agentSettingsOf = ({ mode, modelId = '' }: RecipeSettings) => ({
  isAgentMode: mode === 'agent',
  agentModel: (mode === 'agent' && getAgentModelById(modelId)?.id) || DEFAULT_AGENT_MODEL,
});

/** Applies the settings of a link or recipe. */
export function applyEntrySettings(chat: ChatSession, settings: RecipeSettings) {
  const { mode } = settings;
  const modelId = mode === 'agent' ? undefined : findModelId(chat, settings.modelId);
  chat.selection.set((selection) => ({
    ...selection,
    ...(modelId && { modelId, aiMode: null, source: 'visit' }),
    ...(mode && agentSettingsOf(settings)),
    searchMode: settings.searchMode ?? selection.searchMode,
    reasoningEnabled: settings.reasoningEnabled ?? selection.reasoningEnabled,
    reasoningEffort: settings.reasoningEffort ?? selection.reasoningEffort,
  }));
}

/** Keeps a new chat's record from replacing the selection, which it doesn't contain yet. */
export const keepSelection = (chat: ChatSession) => patch(chat.selection, { source: 'visit' });

/**
 * Call this before another conversation is opened. Its stored settings may then replace the selection. They don't say
 * whether an agent answers there, so the session remembers that.
 */
export function allowStoredSelection(chat: ChatSession, nextId: string | null) {
  const { isAgentMode, agentModel } = chat.selection.snapshot();
  const leftId = chatIdOf(chat);
  // While a recipe waits in the composer, its own mode is selected, not the chat's.
  if (leftId && !chat.next.snapshot().recipe) chat.agentModes.set(leftId, { isAgentMode, agentModel });
  patch(chat.selection, {
    source: 'chat',
    ...(nextId && (chat.agentModes.get(nextId) ?? agentSettingsOf({}))),
  });
}

export function resetSelectionForNewChat(chat: ChatSession) {
  const { isAutoMode, researchFast, enhancePromptEnabled } = chat.selection.snapshot();
  chat.selection.set({ ...FIRST_SELECTION, isAutoMode, researchFast, enhancePromptEnabled });
  applyStoredOrDefaultModel(chat);
}

/** A stored chat has its own settings, but only an agent can run an agent's recipe. */
export function applySettingsOfRecipe(chat: ChatSession) {
  const settings = chat.next.snapshot().recipe?.settings;
  if (settings && !chatIdOf(chat)) applyEntrySettings(chat, settings);
  else if (settings?.mode === 'agent') patch(chat.selection, agentSettingsOf(settings));
}

function applyStoredOrDefaultModel(chat: ChatSession) {
  const { source, modelId } = chat.selection.snapshot();
  const catalogue = chat.catalogue.snapshot();
  const detail = chatDetailOf(chat);
  if (source === 'visit' || isRunning(chat)) return;

  if (detail?.model_id) {
    const aiMode =
      detail.selection_type === 'mode' ? (asAIMode(detail.ai_mode) ?? defaultModeOf(catalogue)) : null;
    patch(chat.selection, { modelId: detail.model_id, aiMode, source: 'chat' });
  } else if (catalogue) {
    const { aiMode, modelId: resolvedId, ...presets } = settingsOfMode(resolveModeFor(catalogue));
    // Once the catalogue has loaded, the default mode replaces the fallback model.
    if (modelId === MODEL_IOS_FALLBACK) patch(chat.selection, { aiMode, modelId: resolvedId, ...presets });
    // A stored chat without a model gets the default one.
    else if (detail) patch(chat.selection, { aiMode, modelId: resolvedId });
  }
}

const defaultModeOf = (catalogue?: UserModels) => asAIMode(catalogue?.defaultChatMode) ?? DEFAULT_CHAT_MODE;

export function startSelection(chat: ChatSession): Stop {
  void readAutoModePreference().then((stored) => patch(chat.selection, { isAutoMode: stored !== 'off' }));
  return watch([chat.conversation, chat.stored, chat.catalogue, chat.turn], () =>
    applyStoredOrDefaultModel(chat),
  );
}
