import { attachmentUploadDeadlineMs } from '@/chat/data/attachments/uploadAttachment';
import { uploadAttachments } from '@/chat/data/attachments/uploadAttachments';
import { cachedDetail, fetchMessagePage } from '@/chat/data/chatDetail';
import { createChat, markListsStale } from '@/chat/data/chats';
import { completeLegacyHistory, loadMessageWindow } from '@/chat/data/messageWindow';
import { showNewChatInSidebar } from '@/chat/data/optimisticEdits';
import { sendAgentMessageStream } from '@/chat/data/turns/agentStream';
import { sendMessageStream } from '@/chat/data/turns/chatTransport';
import type { StreamCallbacks, StreamHandle } from '@/chat/data/turns/turnTypes';
import { type ChatMessage, mapStoredMessages } from '@/chat/messages/data/chatMessage';
import { changeOutgoing, type OutgoingMessage } from '@/chat/messages/stores/outbox';
import { buildMessagesForSend, describeScope, hasTypedContextMention } from '@/chat/screen/data/turnRequest';
import { randomUuid } from '@/services/device/system/randomUuid';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { applyFolderDefaults, keepScope, type Scope, saveScope } from '../choices/scope';
import { keepSelection, persistChatSelection, type Selection } from '../choices/selection';
import { changeComposer } from '../composer';
import { changeConversation } from '../conversation/conversation';
import { requestChatTitle } from '../conversation/titles';
import { canvasCode } from '../features/canvasCode';
import type { AnswerInTurn } from '../turn/turn';
import type { SendPreparation } from './sendPreparation';

const STEP_DEADLINE_MS = 20_000;
/** The service stores the first message meanwhile. */
const TITLE_DELAY_MS = 400;

/** A message on its way to its stream, with all that goes along: another chat may be on screen before it is there. */
export type Sending = {
  message: OutgoingMessage;
  preparation: SendPreparation;
  /** Its conversation is still on screen. */
  isHere: () => boolean;
  scope: Scope;
  selection: Selection;
  /** Where its chat is made, if it needs one. */
  folderId: string | null;
  answer?: AnswerInTurn;
};

function change(sending: Sending, changes: Partial<OutgoingMessage>) {
  sending.message = { ...sending.message, ...changes };
  changeOutgoing(sending.message.id, changes);
}

export async function uploadFiles(chat: ChatSession, sending: Sending) {
  const { attachments, files, chatId, isNewChat } = sending.message;
  const { signal } = sending.preparation;
  const show = (uploadProgress: { completed: number; total: number } | null) => {
    if (sending.isHere() && !(uploadProgress && signal.aborted)) changeComposer(chat, { uploadProgress });
  };
  const deadlineMs = attachments.reduce((sum, file) => sum + attachmentUploadDeadlineMs(file), 0);

  show({ completed: 0, total: attachments.length });
  try {
    const uploaded = await sending.preparation.step(
      'upload',
      (step) =>
        uploadAttachments(
          attachments,
          (!isNewChat && chatId) || undefined,
          (completed, total) => show({ completed, total }),
          step,
        ),
      deadlineMs,
    );
    change(sending, { files: [...files, ...uploaded], isUploaded: true });
  } finally {
    show(null);
  }
}

function takeChatId(chat: ChatSession, chatId: string, isMinted: boolean) {
  keepScope(chat);
  keepSelection(chat);
  changeConversation(chat, { chatId, isMinted, pendingFolderId: null });
  chat.plan.onIds({ chatId });
}

/** Outside a folder a harness turn makes its chat on the way, so nothing is waited for. */
export const mintsChat = ({ message, folderId }: Sending) => message.kind === 'harness' && !folderId;

export function mintChat(chat: ChatSession, sending: Sending) {
  const id = randomUuid();
  const now = new Date().toISOString();
  showNewChatInSidebar({
    id,
    user_id: '',
    title: chatText('chat.new'),
    is_starred: false,
    folder_id: null,
    created_at: now,
    updated_at: now,
  });
  change(sending, { chatId: id });
  if (sending.isHere()) takeChatId(chat, id, true);
}

export async function createChatFor(chat: ChatSession, sending: Sending) {
  const { preparation, folderId, scope, selection, message } = sending;
  const newChat = { title: chatText('chat.new'), folderId, selectedProjects: scope.contexts };
  const created = await preparation.step(
    'conversation',
    (signal) => createChat({ ...newChat, signal }),
    STEP_DEADLINE_MS,
  );
  markListsStale();
  if (preparation.signal.aborted) return;

  const contexts = created.selected_projects ?? [];
  if (scope.contexts.length === 0) sending.scope = { ...scope, contexts };
  change(sending, { chatId: created.id, isNewChat: false });
  if (sending.isHere()) {
    applyFolderDefaults(chat, contexts);
    takeChatId(chat, created.id, false);
  }
  persistChatSelection(created.id, selection);
  void saveScope(created.id, sending.scope);
  requestChatTitle(chat, created.id, message.text, TITLE_DELAY_MS);
}

/** An agent gets the whole conversation, also what lies before the messages on screen. */
export async function loadHistory({ message: { chatId }, preparation }: Sending, onScreen: ChatMessage[]) {
  if (!chatId) return onScreen;
  const { messages = [], hasOlderMessages = true, historyCursor = null } = cachedDetail(chatId) ?? {};
  const load = (signal: AbortSignal) =>
    loadMessageWindow((before) => fetchMessagePage(chatId, before ?? historyCursor, signal), {
      loadAll: true,
    });
  const older = hasOlderMessages ? (await preparation.step('history', load, STEP_DEADLINE_MS)).messages : [];
  return completeLegacyHistory(older, messages, onScreen, mapStoredMessages);
}

export function openStream(
  { message, scope: selected, selection, answer }: Sending,
  history: ChatMessage[],
  callbacks: StreamCallbacks,
): StreamHandle {
  const { kind, text, files, recipe } = message;
  const { hasAllMeetings, isHeavy, ...scope } = describeScope(selected);
  const plain = buildMessagesForSend(
    history,
    {
      role: 'user',
      content: text,
      attachments: files.length > 0 ? files : undefined,
      recipeMetadata: recipe?.metadata,
    },
    kind === 'harness',
  );
  const messages = canvasCode.edits().appendActiveCanvasContextToMessages(plain, {
    chatId: message.chatId,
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
  return sendMessageStream(
    {
      ...request,
      chatMinted: message.isNewChat,
      clientUserMessageId: message.id,
      clientAssistantMessageId: message.replyId,
      questionnaireAnswer: answer && { requestId: answer.question.requestId, answers: answer.answers },
      presetId: message.presetId,
      skillIds: message.skillIds,
    },
    callbacks,
  );
}
