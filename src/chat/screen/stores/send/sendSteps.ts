import { attachmentUploadDeadlineMs } from '@/attachments/data/uploadAttachment';
import { cachedDetail, chatDetailQuery, fetchMessagePage } from '@/chat/data/chatDetail';
import { withoutFolderDefaults, writeChatScope } from '@/chat/data/chatScope';
import { saveChatSettings } from '@/chat/data/chatSettings';
import { createChat, invalidateChatLists } from '@/chat/data/chats';
import { isFolderDeleted } from '@/chat/data/folders';
import { completeLegacyHistory, loadMessageWindow } from '@/chat/data/messageWindow';
import { newChatRecord, showNewChatInSidebar } from '@/chat/data/optimisticEdits';
import { type ChatMessage, mapStoredMessages } from '@/chat/messages/data/chatMessage';
import { namesSite } from '@/chat/messages/data/othersTexts';
import { noteChosenFor } from '@/chat/messages/stores/chosenFor';
import { noteSentText } from '@/chat/messages/stores/sentTexts';
import { buildMessagesForSend, describeScope, hasTypedContextMention } from '@/chat/screen/data/turnRequest';
import { wirePresetId } from '@/models/data/harnessPresets';
import { withFileAddresses } from '@/recipes/data/recipeMessageMetadata';
import { showAlert } from '@/services/alerts';
import { randomUuid } from '@/services/device/system/randomUuid';
import { queryClient } from '@/services/queryClient';
import { wait } from '@/services/timing';
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { untilOnline } from '@/services/useNetworkStatus';
import { sendAgentMessageStream } from '@/turns/data/agentStream';
import { sendMessageStream } from '@/turns/data/chatTransport';
import type { StreamCallbacks, StreamHandle } from '@/turns/data/turnTypes';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { applyFolderDefaults, assignChat, scopeOfChat } from '../choices/scope';
import { keepSelection, modelChoiceColumns } from '../choices/selection';
import { changeConversation } from '../conversation/conversation';
import { requestChatTitle } from '../conversation/titles';
import { canvasCode } from '../features/canvasCode';
import { leaveFolders, shownFolderId } from '../sheets';
import { changeMessage, type Parcel } from './parcel';
import type { SendAttempt } from './sendAttempt';
import { type Uploads, uploadFiles } from './uploadFiles';

// The steps of sending a message: upload its files, create its chat, load the history, and open the reply's stream.

const STEP_DEADLINE_MS = 20_000;
const TITLE_DELAY_MS = 400;
const LOADING_DEADLINE_MS = 5000;

export const needsUpload = ({ message: { attachments, isUploaded } }: Parcel) =>
  attachments.length > 0 && !isUploaded;

export async function uploadFor(chat: ChatSession, { parcel, preparation, isConversationOpen }: SendAttempt) {
  const { id, attachments, chatId, isNewChat } = parcel.message;
  const show = (uploadingId: string | null) => {
    if (isConversationOpen()) changeConversation(chat, { uploadingId });
  };
  const deadlineMs = attachments.reduce((sum, file) => sum + attachmentUploadDeadlineMs(file), 0);
  const upload = (signal: AbortSignal) =>
    uploadFiles(chat.next, attachments, (!isNewChat && chatId) || undefined, signal);

  show(id);
  return preparation.step('upload', upload, deadlineMs).finally(() => show(null));
}

/** Call `freeComposer` first, which leaves out files that the user has removed. */
export function addUploads(parcel: Parcel, uploads: Uploads) {
  const { attachments, files, recipe } = parcel.message;
  const uploaded = attachments.flatMap(({ id }) => uploads.get(id) ?? []);
  changeMessage(parcel, {
    files: [...files, ...uploaded],
    isUploaded: true,
    recipe: withFileAddresses(recipe, attachments, (id) => uploads.get(id)?.url),
  });
}

/** Whether the user has removed everything since pressing send. */
export const isEmpty = ({ message: { text, files }, answer }: Parcel) =>
  !text && !answer && files.length === 0;

function setChatId(chat: ChatSession, chatId: string, isChatUnconfirmed: boolean) {
  assignChat(chat, chatId, isChatUnconfirmed);
  keepSelection(chat);
  chat.plan.onIds({ chatId });
}

/**
 * If the app chooses the new chat's id, the first message creates the chat, which saves a request. Only harness turns
 * outside of folders can do this.
 */
export const canChooseChatId = ({ message: { kind, chatId }, folderId }: Parcel) =>
  !chatId && kind === 'harness' && !folderId;

export function chooseChatId(chat: ChatSession, { parcel, isConversationOpen }: SendAttempt) {
  const id = parcel.newChatId ?? randomUuid();
  showNewChatInSidebar(newChatRecord(id, chatText('chat.new')));
  changeMessage(parcel, { chatId: id });
  if (isConversationOpen()) setChatId(chat, id, true);
}

export async function createChatFor(
  chat: ChatSession,
  { parcel, preparation, isConversationOpen }: SendAttempt,
) {
  const { folderId, scope, selection, message } = parcel;
  const newChat = { title: chatText('chat.new'), selectedProjects: scope.contexts };
  const createIn = (folder: string | null) =>
    preparation.step(
      'conversation',
      (signal) => createChat({ ...newChat, folderId: folder, signal }),
      // The request itself may take 20 seconds. If it gets no response, `createChat` then looks for the chat.
      2 * STEP_DEADLINE_MS,
    );
  await untilOnline(preparation.signal);
  // If the folder was deleted on another device, create the chat outside of it.
  const created = await createIn(folderId).catch(async (error) => {
    if (!folderId || !(await isFolderDeleted(folderId, preparation.signal))) throw error;
    const made = await createIn(null);
    if (shownFolderId(chat.explorer.snapshot()) === folderId) leaveFolders(chat);
    showAlert(chatText('folder.goneTitle'), chatText('folder.gone'), undefined, { isUnexpected: true });
    return made;
  });
  invalidateChatLists();
  if (preparation.signal.aborted) return;

  // Without selected contexts, the service uses the folder's default ones. Leave out those that the user has removed.
  const contexts = withoutFolderDefaults(created.selected_projects ?? [], scope);
  if (scope.contexts.length === 0) parcel.scope = { ...scope, contexts };
  changeMessage(parcel, { chatId: created.id, isNewChat: false });
  if (isConversationOpen()) {
    applyFolderDefaults(chat, contexts);
    setChatId(chat, created.id, false);
  }
  saveChatSettings(created.id, { ...modelChoiceColumns(selection), ...writeChatScope(parcel.scope) });
  requestChatTitle(chat, created.id, () => message.text, TITLE_DELAY_MS);
}

/** Agents need the whole history, and the list on screen may lack older messages. */
export const needsHistory = ({ message }: Parcel, { chatId: earlierChatId }: { chatId: string | null }) =>
  message.kind === 'agent' && earlierChatId !== null;

/** Joins the messages that the cache lacks with the cached ones and those that were on screen. */
export async function loadHistory(
  { parcel, preparation }: SendAttempt,
  { messages: onScreen, isLoaded }: { messages: ChatMessage[]; isLoaded: boolean },
) {
  const { chatId } = parcel.message;
  if (!chatId) return onScreen;
  const { messages = [], hasOlderMessages = true, historyCursor = null } = cachedDetail(chatId) ?? {};
  const load = (signal: AbortSignal) =>
    loadMessageWindow((before) => fetchMessagePage(chatId, before ?? historyCursor, signal), {
      loadAll: true,
    });
  const older = hasOlderMessages ? (await preparation.step('history', load, STEP_DEADLINE_MS)).messages : [];
  // The user has pressed "Send" before the chat was shown.
  if (!isLoaded) return mapStoredMessages([...older, ...messages]);
  return completeLegacyHistory(older, messages, onScreen, mapStoredMessages);
}

/** A message that was sent before its chat has loaded gets the contexts, meetings and people of the stored chat. */
export async function completeScope(parcel: Parcel) {
  const { chatId, isNewChat } = parcel.message;
  if (parcel.scope.origin !== 'unset' || !chatId || isNewChat) return;
  const loading = queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: Infinity });
  const detail = await Promise.race([loading.catch(() => null), wait(LOADING_DEADLINE_MS)]);
  if (detail) parcel.scope = scopeOfChat(detail, parcel.scope, parcel.message.recipe?.contexts);
}

/** The request contains the document that is open in the canvas, but not if it takes too long to load. */
export const untilCanvasLoads = (chatId: string) =>
  Promise.race([canvasCode.store().chatCanvas.loaded(chatId), wait(LOADING_DEADLINE_MS)]);

export function openStream(
  { message, scope: selected, selection, answer }: Parcel,
  history: ChatMessage[],
  callbacks: StreamCallbacks,
): StreamHandle {
  const { kind, text, files, recipe, isTyped } = message;
  const hasFile = files.some(({ type }) => type !== 'image');
  const hasOthersTexts = kind === 'agent' || hasFile || (isTyped === false && namesSite(text));
  if (message.chatId && (hasOthersTexts || isTyped)) void noteSentText(message.chatId, text, hasOthersTexts);
  const { hasAllMeetings, isHeavy, ...scope } = describeScope(selected);
  const withoutDocument = buildMessagesForSend(
    history,
    {
      role: 'user',
      content: text,
      attachments: undefinedIfEmpty(files),
      recipeMetadata: recipe?.metadata,
    },
    kind === 'harness',
  );
  const messages = canvasCode.edits().appendActiveCanvasContextToMessages(withoutDocument, {
    chatId: message.chatId,
    // Selected contexts or meetings leave less space for the document.
    otherContextHeavy: isHeavy,
  });
  const request = { ...scope, chatId: message.chatId ?? undefined, messages };
  if (kind === 'agent') {
    return sendAgentMessageStream(
      {
        ...request,
        agentModel: selection.agentModel,
        searchAllContexts: hasTypedContextMention(text) || undefined,
        searchAllMeetings: hasAllMeetings || undefined,
      },
      callbacks,
    );
  }
  noteChosenFor(message.id, { preset: message.preset ?? null, skills: message.skills });
  return sendMessageStream(
    {
      ...request,
      // Whether the service still has to create the chat, with the id chosen by the app.
      chatMinted: message.isNewChat,
      clientUserMessageId: message.id,
      clientAssistantMessageId: message.replyId,
      questionnaireAnswer: answer && { requestId: answer.question.requestId, answers: answer.answers },
      presetId: wirePresetId(message.preset),
      skillIds: message.skills.map(({ id }) => id),
    },
    callbacks,
  );
}
