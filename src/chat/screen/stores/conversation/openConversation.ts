import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { type Draft, hasAnythingToSend, textToSend } from '@/chat/composer/data/draft';
import { DEFAULT_NEW_CHAT, hasNoBelongings, hasNoChoices } from '@/chat/composer/data/nextMessage';
import { changeNewChat } from '@/chat/composer/stores/nextMessage';
import { cachedDetail, chatDetailQuery } from '@/chat/data/chatDetail';
import { loadFolderDefaults } from '@/chat/data/folders';
import { queryClient } from '@/services/queryClient';
import type { ChatSession } from '../chatSession';
import { applyFolderDefaults, chooseFolder, firstScope } from '../choices/scope';
import { allowStoredSelection, applySettingsOfRecipe, resetSelectionForNewChat } from '../choices/selection';
import { leaveFolders, selectFolder, setAllChatsOpen, shownFolderId } from '../sheets';
import { abandonTurn } from '../turn/stopTurn';
import { beginVisit, chatIdOf, visitOf } from './conversation';

/** Whether the user has neither written nor chosen anything for a new chat. */
const isUntouched = (next: Draft) =>
  !next.newChat.words && next.newChat.scope.origin !== 'edited' && hasNoBelongings(next);

/**
 * Opens a stored chat, or a new conversation if `chatId` is null. If the user comes from a stored chat, the scope and
 * folder that they had chosen for a new one return, unless that was untouched (`isUntouched`). If they are in a new
 * conversation already, it starts afresh, unless they have something to send.
 */
export function openConversation(
  chat: ChatSession,
  chatId: string | null,
  { leaveFolder = false, keepsChoices = false } = {},
) {
  if (chatId) setAllChatsOpen(chat, false);
  if (chatId && leaveFolder && chat.explorer.snapshot().activeFolderId) leaveFolders(chat);
  // The user only returns from a list. A reply that is being written goes on.
  if (chatId && chatId === chatIdOf(chat)) return;
  const folderId = chatId && shownFolderId(chat.explorer.snapshot());
  const next = chat.next.snapshot();
  const startsFresh =
    !chatId && !keepsChoices && (chatIdOf(chat) ? isUntouched(next) : !hasAnythingToSend(next));
  switchTo(chat, chatId);

  if (!chatId) {
    if (startsFresh) changeNewChat(chat.next, () => DEFAULT_NEW_CHAT);
    resetSelectionForNewChat(chat);
  } else if (folderId) {
    // The chat may lack its folder's default contexts.
    void selectFolderDefaults(chat, folderId);
  }
  applySettingsOfRecipe(chat);
}

export function startNewChat(chat: ChatSession) {
  leaveFolders(chat);
  openConversation(chat, null);
  chat.draft.focusOnDesktop();
}

/** Opens an empty conversation in the folder whose chats are listed. */
export function startFolderChat(chat: ChatSession) {
  const folderId = shownFolderId(chat.explorer.snapshot());
  if (!folderId) return;
  selectFolder(chat, null);
  switchTo(chat, null);
  chooseFolder(chat, folderId);
  void selectFolderDefaults(chat, folderId);
  chat.draft.focusOnDesktop();
}

/** The composer keeps its content, except for a suggestion. */
function switchTo(chat: ChatSession, chatId: string | null) {
  abandonTurn(chat);
  chat.draft.dropSuggestion();
  chat.draft.noteChatChange(chatIdOf(chat), chatId);
  const next = chat.next.snapshot();
  const { newChat } = next;
  // If the user sends this text in the other chat, the choices are reset.
  if (chatId && !chatIdOf(chat) && !hasNoChoices(newChat))
    changeNewChat(chat.next, () => ({ ...newChat, words: textToSend(next).trim() }));
  if (!chatId) clearQuestionnaireMemory();
  chat.messages.replaceAll([]);
  allowStoredSelection(chat, chatId);
  beginVisit(chat, chatId, chatId ? firstScope(chat) : undefined);
}

async function selectFolderDefaults(chat: ChatSession, folderId: string) {
  const visit = visitOf(chat);
  try {
    const { default_contexts } = await loadFolderDefaults(folderId);
    if (visit === visitOf(chat)) applyFolderDefaults(chat, default_contexts);
  } catch (error) {
    console.warn('[FolderDefaults] Fetch failed:', error);
  }
}

export function prefetchRecentChats(chat: ChatSession, newestFirst: { id: string }[]) {
  const likely = newestFirst.filter(({ id }) => id !== chatIdOf(chat)).slice(0, 3);
  for (const { id } of likely) if (!cachedDetail(id)) void queryClient.prefetchQuery(chatDetailQuery(id));
}
