import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { messageIn } from '@/chat/composer/data/draft';
import { isBegun, isPlain, PLAIN_CHAT } from '@/chat/composer/data/nextMessage';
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

/** Shows a stored chat, or with null an empty new one. A running turn is let go; its run goes on. */
export function openConversation(chat: ChatSession, chatId: string | null, { leaveFolder = false } = {}) {
  if (chatId) setAllChatsOpen(chat, false);
  if (chatId && leaveFolder && chat.explorer.snapshot().activeFolderId) leaveFolders(chat);
  const folderId = chatId && shownFolderId(chat.explorer.snapshot());
  const beginsAgain = !chatId && !chatIdOf(chat) && !isBegun(chat.next.snapshot());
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
  const next = chat.next.snapshot();
  if (chatId && !chatIdOf(chat) && !isPlain(next.newChat))
    changeNewChat(chat.next, (newChat) =>
      // What a folder or a prompt had brought goes with a conversation in which nobody has written or chosen.
      isBegun(next) || newChat.scope.origin === 'edited'
        ? { ...newChat, words: messageIn(next.words).trim() }
        : PLAIN_CHAT,
    );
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
