import { isRecipeFile, type PendingAttachment } from '@/attachments/data/pendingAttachment';
import { downloadIfNeeded, needsDownload } from '@/attachments/data/webFiles';
import { consumePendingGalleryAttachments } from '@/chat/composer/stores/galleryHandOff';
import {
  addAttachments,
  removeAttachments,
  selectRecipe,
  setAttachments,
  setRecipe,
} from '@/chat/composer/stores/nextMessage';
import { namesSite } from '@/chat/messages/data/othersTexts';
import { rememberPasted } from '@/chat/messages/data/pastedTexts';
import type { ChatRouteEntry } from '@/chat/screen/data/chatRouteEntry';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { takeSlashPreset } from '@/models/data/harnessPresets';
import { type PendingRecipe, pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { showAlert } from '@/services/alerts';
import { type Stop, watchValue } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { addToScope, removeContextsOfRecipe, setScope } from '../choices/scope';
import { applyEntrySettings, findModelId, setAgentMode } from '../choices/selection';
import { launchRecipeInLiveVoice } from '../features/voice';
import { closeSheet, leaveFolders, selectFolder } from '../sheets';
import { changeConversation, chatIdOf } from './conversation';
import { openConversation, startFolderChat } from './openConversation';

// Handles what other screens pass to the chat: links, recipes and library files.

/**
 * A link's settings need the list of models, so `finishEntry` applies them later. Until then, its prompt can't be sent.
 */
export function openEntry(
  chat: ChatSession,
  { chatId, meeting, contexts, prompt, isFromApp = false }: ChatRouteEntry,
) {
  // The settings sheet and a folder's list would cover the linked chat.
  closeSheet(chat, 'settings');
  if (!chatId) {
    leaveFolders(chat);
    openConversation(chat, null);
  } else if (chatId !== chatIdOf(chat)) {
    openConversation(chat, chatId, { leaveFolder: true });
  }
  if (meeting) setScope(chat, { meetings: [meeting] });
  if (contexts) addToScope(chat, { contexts });
  if (!prompt) return;
  changeConversation(chat, { isEntryPending: true });
  // If the text comes from outside the app, somebody else may have written it, and the send button ignores early presses.
  if (!isFromApp && namesSite(prompt)) rememberPasted(prompt);
  chat.draft.showPrompt(prompt, !isFromApp);
}

/** Applies a link's settings if they are still wanted (`isEntryPending`). */
export function finishEntry(chat: ChatSession, { settings }: ChatRouteEntry) {
  if (chat.conversation.snapshot().isEntryPending) applyEntrySettings(chat, settings);
  changeConversation(chat, { isEntryPending: false });
}

/** Also removes the files and contexts that came with the recipe. */
export function dismissRecipe(chat: ChatSession) {
  removeContextsOfRecipe(chat);
  removeAttachments(chat.next, chat.next.snapshot().attachments.filter(isRecipeFile));
  setRecipe(chat.next, null);
  changeConversation(chat, { isEntryPending: false });
  setAgentMode(chat, false);
}

export function applyPendingRecipe(chat: ChatSession) {
  const recipe = pendingRecipe.snapshot();
  if (!recipe) return;
  pendingRecipe.set(null);
  // If the user has found the recipe by typing "/sum", remove that text. "/sum up my day" may be a message: with a
  // space in front, it can be sent. A preset such as "/image a red kite" stays.
  const text = chat.draft.text();
  if (chat.draft.isSlash() && !takeSlashPreset(text)) chat.draft.type(/\s\S/.test(text) ? ` ${text}` : '');
  const { metadata, prompt, attachments = [], selectedProjects, values } = recipe;
  const { modelId } = recipe.settings;
  const settings = { ...recipe.settings, modelId: findModelId(chat, modelId) ?? modelId };
  if (recipe.launchMode === 'live_voice' && attachments.length === 0 && launchRecipeInLiveVoice(chat, recipe))
    return;

  const notice = recipe.launchModeNotice || explainTextChat(chat, recipe);
  if (notice) showAlert(chatText('recipe.liveVoiceTitle'), notice);
  if (chatIdOf(chat)) openConversation(chat, null);
  // If a folder's chats are listed, begin the new chat there, and close the list.
  startFolderChat(chat);
  selectFolder(chat, null);
  // A recipe without a prompt only brings its files and settings.
  const waiting = prompt ? { metadata, prompt, contexts: selectedProjects, settings, values } : null;
  if (waiting) removeContextsOfRecipe(chat);
  selectRecipe(chat.next, waiting, attachments);
  addToScope(chat, { contexts: selectedProjects });
  applyEntrySettings(chat, settings);
  chat.draft.focusOnDesktop();
}

function explainTextChat(chat: ChatSession, { launchMode, attachments }: PendingRecipe) {
  if (launchMode !== 'live_voice') return null;
  if (attachments?.length) return chatText('recipe.attachmentsTextFallback');
  return isCallActive(chat.call.snapshot()) ? chatText('recipe.sessionActiveTextFallback') : null;
}

export function takeGalleryFiles(chat: ChatSession) {
  const { attachments, startNewChat } = consumePendingGalleryAttachments();
  if (attachments.length === 0) return;
  if (startNewChat && chatIdOf(chat)) openConversation(chat, null);
  addAttachments(chat.next, attachments);
}

/** Downloads library files in the composer. A send waits for them. */
export const startFetchingFiles = (chat: ChatSession): Stop =>
  watchValue(
    [chat.next],
    () => chat.next.snapshot().attachments,
    (attachments) => {
      for (const file of attachments) if (needsDownload(file)) void fetchFile(chat, file);
    },
  );

async function fetchFile(chat: ChatSession, file: PendingAttachment) {
  const fetched = await downloadIfNeeded(file).catch(() => null);
  const { attachments } = chat.next.snapshot();
  if (!attachments.includes(file)) return;
  if (fetched) {
    setAttachments(
      chat.next,
      attachments.map((one) => (one === file ? fetched : one)),
    );
    return;
  }
  // The waiting send reports the failure.
  if (chat.preparation.isActive()) return;
  removeAttachments(chat.next, [file]);
  const { text } = currentCopy(getChatSecondaryCopy);
  showAlert(file.name, text(file.type === 'image' ? 'attachment.imageFailed' : 'attachment.documentFailed'));
}
