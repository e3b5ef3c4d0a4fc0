import type { PendingAttachment } from '@/chat/composer/data/pendingAttachment';
import { takeArmedPreset } from '@/chat/composer/stores/armedPreset';
import { takeArmedSkills } from '@/chat/composer/stores/armedSkills';
import { attachmentUploadDeadlineMs } from '@/chat/data/attachments/uploadAttachment';
import { uploadAttachments } from '@/chat/data/attachments/uploadAttachments';
import { cachedDetail, fetchMessagePage } from '@/chat/data/chatDetail';
import { createChat, markListsStale } from '@/chat/data/chats';
import { completeLegacyHistory, loadMessageWindow } from '@/chat/data/messageWindow';
import { showNewChatInSidebar } from '@/chat/data/optimisticEdits';
import { sendAgentMessageStream } from '@/chat/data/turns/agentStream';
import { sendMessageStream } from '@/chat/data/turns/chatTransport';
import type { WireMessage } from '@/chat/data/turns/turnTypes';
import { type ChatMessage, mapStoredMessages } from '@/chat/messages/data/chatMessage';
import { buildMessagesForSend, describeScope, hasTypedContextMention } from '@/chat/screen/data/turnRequest';
import { wirePresetId } from '@/models/data/harnessPresets';
import { randomUuid } from '@/services/device/system/randomUuid';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { applyFolderDefaults, keepScope, saveScope } from '../choices/scope';
import { keepSelection, type ModelChoice, persistChatSelection } from '../choices/selection';
import { changeComposer } from '../composer';
import {
  changeConversation,
  chatIdOf,
  folderForNewChat,
  storedChatIdOf,
  visitOf,
} from '../conversation/conversation';
import { titleChat } from '../conversation/titles';
import { canvasCode } from '../links/canvasCode';
import { createStreamCallbacks } from '../turn/streamCallbacks';
import { moveTurn, type Turn } from '../turn/turn';
import type { SendPreparation } from './sendPreparation';

const STEP_DEADLINE_MS = 20_000;
/** The service stores the first message meanwhile. */
const TITLE_DELAY_MS = 400;

export async function uploadFiles(
  chat: ChatSession,
  preparation: SendPreparation,
  files: PendingAttachment[],
) {
  const { signal } = preparation;
  const showProgress = (completed: number, total: number) =>
    changeComposer(chat, { uploadProgress: { completed, total } });
  const hideProgress = () => changeComposer(chat, { uploadProgress: null });
  const deadlineMs = files.reduce((sum, file) => sum + attachmentUploadDeadlineMs(file), 0);
  const chatId = storedChatIdOf(chat) ?? undefined;

  showProgress(0, files.length);
  signal.addEventListener('abort', hideProgress);
  try {
    return await preparation.step(
      'upload',
      (step) => uploadAttachments(files, chatId, showProgress, step),
      deadlineMs,
    );
  } finally {
    if (!signal.aborted) hideProgress();
  }
}

function takeChatId(chat: ChatSession, chatId: string, isMinted: boolean) {
  keepScope(chat);
  keepSelection(chat);
  // There is no past that could still be on its way.
  visitOf(chat).syncedCount = 0;
  changeConversation(chat, { chatId, isMinted, pendingFolderId: null });
  chat.plan.onIds({ chatId });
}

/** Outside a folder a harness turn makes its chat on the way, so nothing is waited for. False when it can't. */
export function mintChat(chat: ChatSession, turn: Turn): boolean {
  if (turn.kind !== 'harness' || folderForNewChat(chat)) return false;
  const id = randomUuid();
  const now = new Date().toISOString();
  const title = chatText('chat.new');
  showNewChatInSidebar({
    id,
    user_id: '',
    title,
    is_starred: false,
    folder_id: null,
    created_at: now,
    updated_at: now,
  });
  takeChatId(chat, id, true);
  return true;
}

export async function createChatFor(
  chat: ChatSession,
  preparation: SendPreparation,
  text: string,
  choice: ModelChoice,
) {
  const newChat = {
    title: chatText('chat.new'),
    folderId: folderForNewChat(chat),
    selectedProjects: chat.scope.snapshot().contexts,
  };
  const created = await preparation.step(
    'conversation',
    (signal) => createChat({ ...newChat, signal }),
    STEP_DEADLINE_MS,
  );
  markListsStale();
  if (preparation.signal.aborted) return;

  applyFolderDefaults(chat, created.selected_projects ?? []);
  takeChatId(chat, created.id, false);
  persistChatSelection(created.id, choice);
  void saveScope(created.id, chat.scope.snapshot());
  titleChat(chat, created.id, text, TITLE_DELAY_MS);
}

/** An agent gets the whole conversation, also what lies before the messages on screen. */
export async function loadHistory(chat: ChatSession, preparation: SendPreparation, onScreen: ChatMessage[]) {
  const chatId = storedChatIdOf(chat);
  if (!chatId) return onScreen;
  const { messages = [], hasOlderMessages = true, historyCursor = null } = cachedDetail(chatId) ?? {};
  const load = (signal: AbortSignal) =>
    loadMessageWindow((before) => fetchMessagePage(chatId, before ?? historyCursor, signal), {
      loadAll: true,
    });
  const older = hasOlderMessages ? (await preparation.step('history', load, STEP_DEADLINE_MS)).messages : [];
  return completeLegacyHistory(older, messages, onScreen, mapStoredMessages);
}

type Outgoing = { history: ChatMessage[]; message: WireMessage; isQuiet: boolean };

export function openStream(chat: ChatSession, turn: Turn, { history, message, isQuiet }: Outgoing) {
  const chatId = chatIdOf(chat) ?? undefined;
  const { hasAllMeetings, isHeavy, ...scope } = describeScope(chat.scope.snapshot());
  const plain = buildMessagesForSend(history, message, turn.kind === 'harness');
  const messages = canvasCode.edits().appendActiveCanvasContextToMessages(plain, {
    chatId: chatIdOf(chat),
    otherContextHeavy: isHeavy,
  });
  const request = { ...scope, chatId, messages };
  const callbacks = createStreamCallbacks(chat, turn, false);
  const answer = turn.send?.answer;

  turn.stream =
    turn.kind === 'agent'
      ? sendAgentMessageStream(
          {
            ...request,
            agentModel: chat.selection.snapshot().agentModel,
            searchAllContexts: hasTypedContextMention(message.content) || undefined,
            searchAllMeetings: hasAllMeetings || undefined,
          },
          callbacks,
        )
      : sendMessageStream(
          {
            ...request,
            chatMinted: chat.conversation.snapshot().isMinted,
            clientUserMessageId: turn.send?.userMessageId,
            clientAssistantMessageId: turn.replyId,
            questionnaireAnswer: answer && { requestId: answer.question.requestId, answers: answer.answers },
            ...(!isQuiet && {
              presetId: wirePresetId(takeArmedPreset()),
              skillIds: takeArmedSkills().map(({ id }) => id),
            }),
          },
          callbacks,
        );
  turn.lastSignAt = Date.now();
  moveTurn(chat, { status: 'streaming' });
}
