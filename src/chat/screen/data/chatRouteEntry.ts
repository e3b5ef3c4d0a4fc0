import type { SelectedMeeting } from '@/chat/data/chatScope';
import { isUuid } from '@/chat/data/messageCursor';
import {
  normalizeRecipeMessageMetadata,
  type RecipeMessageMetadata,
} from '@/recipes/data/recipeMessageMetadata';
import type { RecipeSettings } from '@/recipes/stores/pendingRecipe';
import { asOneOf, parseJson } from '@/services/parse';

/** The parameters by which other screens and links hand something to the chat screen. */
export const CHAT_ENTRY_KEYS = [
  'chatId',
  'meetingId',
  'meetingTitle',
  'initialPrompt',
  'recipeModelId',
  'recipeMode',
  'recipeReasoning',
  'recipeReasoningEffort',
  'recipeWebSearch',
  'recipeSearchMode',
  'autoSend',
  'recipeId',
  'recipeName',
  'recipeIcon',
  'recipeColor',
  'recipeDescription',
  'recipeVariablesJson',
] as const;

export type ChatEntryParams = Partial<Record<(typeof CHAT_ENTRY_KEYS)[number], string>>;

export type RouteParams = Record<string, string | string[] | undefined>;

export type ChatRouteEntry = {
  /** Null asks for a new chat. */
  chatId: string | null;
  prompt?: string;
  metadata: RecipeMessageMetadata | null;
  settings: RecipeSettings;
  meeting?: SelectedMeeting;
};

/** A key that stands twice in a link has no value. */
const scalar = (value: RouteParams[string]) =>
  (Array.isArray(value) ? value.length === 1 && value[0] : value) || undefined;

const validChatRouteId = (id?: string): id is string => id === 'new' || isUuid(id ?? '');

export const canonicalChatEntryParams = (params: RouteParams): ChatEntryParams =>
  Object.fromEntries(CHAT_ENTRY_KEYS.map((key) => [key, scalar(params[key])]).filter(([, value]) => value));

export const clearedChatEntryParams: ChatEntryParams = Object.fromEntries(
  CHAT_ENTRY_KEYS.map((key) => [key, undefined]),
);

export function decodeChatRouteEntry(params: RouteParams): ChatRouteEntry | 'invalid' | null {
  if (!params.chatId) return null;
  const { chatId, meetingId, meetingTitle, initialPrompt, ...recipe } = canonicalChatEntryParams(params);
  if (!validChatRouteId(chatId)) return 'invalid';

  return {
    chatId: chatId === 'new' ? null : chatId.toLowerCase(),
    prompt: initialPrompt,
    metadata: normalizeRecipeMessageMetadata({
      id: recipe.recipeId,
      name: recipe.recipeName,
      icon: recipe.recipeIcon,
      color: recipe.recipeColor,
      description: recipe.recipeDescription,
      variables: parseJson(recipe.recipeVariablesJson),
    }),
    settings: readSettings(recipe),
    meeting: meetingId && meetingTitle ? { id: meetingId, title: meetingTitle } : undefined,
  };
}

const readSwitch = (value?: string) => (value === 'true' || value === 'false' ? value === 'true' : undefined);

function readSettings(params: ChatEntryParams): RecipeSettings {
  const searches = readSwitch(params.recipeWebSearch);
  const searchMode = searches
    ? (asOneOf(['research', 'auto'] as const, params.recipeSearchMode) ?? 'quick')
    : 'auto';
  const reasoningEnabled = readSwitch(params.recipeReasoning);
  const effort = asOneOf(['low', 'medium', 'high'] as const, params.recipeReasoningEffort);
  return {
    modelId: params.recipeModelId,
    mode: asOneOf(['agent', 'standard'] as const, params.recipeMode) ?? undefined,
    searchMode: searches === undefined ? undefined : searchMode,
    reasoningEnabled,
    reasoningEffort: effort ?? (reasoningEnabled ? 'medium' : undefined),
  };
}

/** Where an older link, "chat/<id>", leads; null when its id can't be one. */
export function legacyChatHref(params: RouteParams) {
  const chatId = scalar(params.id);
  if (!validChatRouteId(chatId)) return null;
  return { pathname: '/(tabs)', params: { ...canonicalChatEntryParams(params), chatId } } as const;
}
