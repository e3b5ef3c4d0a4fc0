import { rememberQuestionnaireAnswered } from '@/chat/activity/stores/questionnaireMemory';
import { type ScopeLists, writeChatScope } from '@/chat/data/chatScope';
import { saveChatSettings } from '@/chat/data/chatSettings';
import { invalidateChatLists, markChatListsStale } from '@/chat/data/chats';
import { moveChatToTop, newChatRecord, noteNewChat } from '@/chat/data/optimisticEdits';
import { findOutgoing, forgetOutgoing } from '@/chat/messages/stores/outbox';
import { noteCreatedRecord } from '@/services/justCreated';
import type { ServerIds } from '@/turns/data/turnTypes';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { type ModelChoice, modelChoiceColumns } from '../choices/selection';
import { changeConversation } from '../conversation/conversation';
import { requestChatTitle } from '../conversation/titles';
import { settleInterview } from '../features/interviewAnswers';
import { setTurnState, type Turn } from './turn';

/** Under this key, the device remembers for some seconds that a run has started in the chat. */
export const runKeyOf = (chatId: string) => `run in ${chatId}`;

/**
 * The service has the turn's message, and with it the new chat, or the answers to questions. May be called several
 * times for a turn.
 */
export function recordDelivery(
  chat: ChatSession,
  { kind, parcel }: Turn,
  ids: Pick<ServerIds, 'chatId' | 'runId'>,
) {
  const { chatId, runId } = ids;
  if (runId) setTurnState(chat, { runId });
  if (kind === 'harness') chat.plan.onIds(ids);
  const isNewChat = findOutgoing(parcel?.message.id)?.isNewChat;
  if (parcel) {
    settleInterview(parcel.message);
    forgetOutgoing(parcel.message.id);
  }
  if (runId && parcel?.answer) {
    const { question, onAccepted } = parcel.answer;
    rememberQuestionnaireAnswered(question.requestId, question.questions);
    onAccepted();
  }
  if (!chatId) return;
  // The service may not list the run yet. If the page is reloaded now, the app looks for it until it is listed.
  if (runId) noteCreatedRecord(runKeyOf(chatId));
  // The lists are sorted by the time of the last message.
  moveChatToTop(chatId);
  markChatListsStale();

  const { isChatUnconfirmed } = chat.conversation.snapshot();
  changeConversation(chat, { chatId, isChatUnconfirmed: false });
  if (isChatUnconfirmed || isNewChat)
    setUpNewChat(chat, chatId, {
      text: parcel?.message.text,
      selection: chat.selection.snapshot(),
      scope: chat.scope.snapshot(),
    });
}

export function setUpNewChat(
  chat: ChatSession,
  chatId: string,
  { text, selection, scope }: { text?: string; selection: ModelChoice; scope: ScopeLists },
) {
  noteCreatedRecord(chatId);
  noteNewChat(newChatRecord(chatId, chatText('chat.new')));
  saveChatSettings(chatId, { ...modelChoiceColumns(selection), ...writeChatScope(scope) });
  invalidateChatLists();
  requestChatTitle(chat, chatId, () => text);
}
