import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { messageIn } from '@/chat/composer/data/draft';
import { isBegun, isNone, isPlain, type NextMessage, PLAIN_CHAT } from '@/chat/composer/data/nextMessage';
import { changeNewChat } from '@/chat/composer/stores/nextMessage';
import { cachedDetail, chatDetailQuery } from '@/chat/data/chatDetail';
import { fetchFolderDefaults } from '@/chat/data/folders';
import { queryClient } from '@/services/queryClient';
import type { ChatSession } from '../chatSession';
import { applyFolderDefaults, chooseFolder, firstScope } from '../choices/scope';
import { applySettingsOfRecipe, forgetChatChoices, resetSelectionForNewChat } from '../choices/selection';
import { leaveFolders, selectFolder, setAllChatsOpen, shownFolderId } from '../sheets';
import { abandonTurn } from '../turn/stopTurn';
import { beginVisit, chatIdOf, visitOf } from './conversation';
import { syncMessages } from './sync';

/** Nobody has written or chosen anything for the new chat that was left for the one on screen. */
const isUntouched = ({ newChat, ...belongings }: NextMessage) =>
  !newChat.words && newChat.scope.origin !== 'edited' && isNone(belongings);

/**
 * Shows a stored chat, or with null an empty new one: the one that was left, if its user has begun it or `comesBack`. A
 * running turn is let go; its run goes on.
 */
export function openConversation(
  chat: ChatSession,
  chatId: string | null,
  { leaveFolder = false, comesBack = false } = {},
) {
  if (chatId) setAllChatsOpen(chat, false);
  if (chatId && leaveFolder && chat.explorer.snapshot().activeFolderId) leaveFolders(chat);
  const folderId = chatId && shownFolderId(chat.explorer.snapshot());
  const next = chat.next.snapshot();
  const beginsAgain = !chatId && !comesBack && (chatIdOf(chat) ? isUntouched(next) : !isBegun(next));
  switchTo(chat, chatId);

  if (!chatId) {
    if (beginsAgain) changeNewChat(chat.next, () => PLAIN_CHAT);
    resetSelectionForNewChat(chat);
    applySettingsOfRecipe(chat);
  } else if (folderId) {
    void takeDefaults(chat, folderId);
  }
}

/** An empty conversation outside every folder. */
export function startNewChat(chat: ChatSession) {
  leaveFolders(chat);
  openConversation(chat, null);
  chat.draft.inviteTyping();
}

/** An empty conversation in the folder that is shown, with that folder's contexts. */
export function startFolderChat(chat: ChatSession) {
  const folderId = shownFolderId(chat.explorer.snapshot());
  if (!folderId) return;
  selectFolder(chat, null);
  switchTo(chat, null);
  chooseFolder(chat, folderId);
  void takeDefaults(chat, folderId);
  chat.draft.inviteTyping();
}

/** All that goes with the next message comes along, but for a suggestion. */
function switchTo(chat: ChatSession, chatId: string | null) {
  abandonTurn(chat);
  chat.draft.dropSuggestion();
  const { newChat, words } = chat.next.snapshot();
  if (chatId && !chatIdOf(chat) && !isPlain(newChat))
    changeNewChat(chat.next, () => ({ ...newChat, words: messageIn(words).trim() }));
  if (!chatId) clearQuestionnaireMemory();
  chat.messages.replaceAll([]);
  forgetChatChoices(chat);
  beginVisit(chat, chatId, chatId ? firstScope(chat) : undefined);
  // The copy doesn't change when the same chat is opened again.
  syncMessages(chat);
}

async function takeDefaults(chat: ChatSession, folderId: string) {
  const visit = visitOf(chat);
  try {
    const { default_contexts } = await fetchFolderDefaults(folderId);
    if (visit === visitOf(chat)) applyFolderDefaults(chat, default_contexts);
  } catch (error) {
    console.warn('[FolderDefaults] Fetch failed:', error);
  }
}

/** The chats that the user most likely opens from the drawer. */
export function prefetchRecentChats(chat: ChatSession, newestFirst: { id: string }[]) {
  const likely = newestFirst.filter(({ id }) => id !== chatIdOf(chat)).slice(0, 3);
  for (const { id } of likely) if (!cachedDetail(id)) void queryClient.prefetchQuery(chatDetailQuery(id));
}
