import type { SelectedMeeting, SelectedProject } from '@/chat/data/chatScope';
import type { RecipeSettings } from '@/recipes/stores/pendingRecipe';
import { isUuid } from '@/services/isUuid';
import { asOneOf } from '@/services/parse';
import { onUserChange } from '@/services/session/userChange';
import { visibleText } from '@/services/visibleText';

/**
 * The parameters with which links and other screens open a chat. Some, such as `autoSend`, are only removed from the
 * route.
 */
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
  /** Null for a new chat. */
  chatId: string | null;
  /** Only put into the composer, not sent: anybody can create a link. */
  prompt?: string;
  /** Whether a press in the app has led here, not a link. */
  isFromApp?: boolean;
  settings: RecipeSettings;
  meeting?: SelectedMeeting;
  contexts?: SelectedProject[];
};

/** A parameter that occurs twice in a link has no value. */
const singleValue = (value: RouteParams[string]) =>
  (Array.isArray(value) ? value.length === 1 && value[0] : value) || undefined;

const validChatRouteId = (id?: string): id is string => id === 'new' || isUuid(id ?? '');

/** Returns the known parameters that have a single value, in a fixed order. */
export const canonicalChatEntryParams = (params: RouteParams): ChatEntryParams =>
  Object.fromEntries(
    CHAT_ENTRY_KEYS.map((key) => [key, singleValue(params[key])]).filter(([, value]) => value),
  );

export const clearedChatEntryParams: ChatEntryParams = Object.fromEntries(
  CHAT_ENTRY_KEYS.map((key) => [key, undefined]),
);

/**
 * Removes the "@" of "@meetings" and "@contexts" in a link's prompt, as these would select all meetings or contexts
 * when it is sent.
 */
const withoutMentions = (prompt: string) => prompt.replace(/@+(?=(?:contexts?|meetings?)\b)/gi, '');

const signatureOf = (params: RouteParams) => JSON.stringify(canonicalChatEntryParams(params));

/** The latest parameters that came from the app itself, and the contexts that belong to them. */
let lastFromApp: { signature: string; contexts?: SelectedProject[] } | undefined;
onUserChange(() => {
  lastFromApp = undefined;
});

/** Unlike a link's parameters, the app's own can select the mode, a meeting and contexts. */
export function markAsFromApp(params: ChatEntryParams, contexts?: SelectedProject[]): ChatEntryParams {
  lastFromApp = { signature: signatureOf(params), contexts };
  return params;
}

/** Returns null without a chat, and "invalid" if its id can't be one. */
export function decodeChatRouteEntry(params: RouteParams): ChatRouteEntry | 'invalid' | null {
  if (!params.chatId) return null;
  const { chatId, meetingId, meetingTitle, initialPrompt, ...recipe } = canonicalChatEntryParams(params);
  const isFromApp = signatureOf(params) === lastFromApp?.signature;
  if (!validChatRouteId(chatId)) return 'invalid';

  return {
    chatId: chatId === 'new' ? null : chatId.toLowerCase(),
    prompt: initialPrompt && (isFromApp ? initialPrompt : withoutMentions(visibleText(initialPrompt))),
    isFromApp: isFromApp || undefined,
    settings: readSettings(isFromApp ? recipe : { ...recipe, recipeMode: undefined }),
    meeting: isFromApp && meetingId && meetingTitle ? { id: meetingId, title: meetingTitle } : undefined,
    contexts: isFromApp ? lastFromApp?.contexts : undefined,
  };
}

const readSwitch = (value?: string) => (value === 'true' || value === 'false' ? value === 'true' : undefined);

function readSettings(params: ChatEntryParams): RecipeSettings {
  const usesWebSearch = readSwitch(params.recipeWebSearch);
  const searchMode = usesWebSearch
    ? (asOneOf(['research', 'auto'] as const, params.recipeSearchMode) ?? 'quick')
    : 'auto';
  const reasoningEnabled = readSwitch(params.recipeReasoning);
  const effort = asOneOf(['low', 'medium', 'high'] as const, params.recipeReasoningEffort);
  return {
    modelId: params.recipeModelId,
    mode: asOneOf(['agent', 'standard'] as const, params.recipeMode) ?? undefined,
    searchMode: usesWebSearch === undefined ? undefined : searchMode,
    reasoningEnabled,
    reasoningEffort: effort ?? (reasoningEnabled ? 'medium' : undefined),
  };
}

/** Older links look like "chat/<id>". Returns null if the id is invalid. */
export function legacyChatEntry(params: RouteParams): ChatEntryParams | null {
  const chatId = singleValue(params.id);
  return validChatRouteId(chatId) ? { ...canonicalChatEntryParams(params), chatId } : null;
}

/** Returns null if the path leads to another screen. */
export function chatEntryOfPath(path: string): ChatEntryParams | null {
  const { pathname, searchParams } = new URL(path, 'https://app.invalid');
  const id = /^\/chat\/([^/]+)$/.exec(pathname)?.[1];
  if (pathname !== '/' && !id) return null;
  const params = Object.fromEntries(searchParams);
  return id ? legacyChatEntry({ ...params, id }) : canonicalChatEntryParams(params);
}
