import { isStreamTransportLoss } from '@/chat/activity/data/runSelection';
import { fetchMessagePage, isChatDeleted } from '@/chat/data/chatDetail';
import { invalidateChatLists } from '@/chat/data/chats';
import { parseCitations } from '@/chat/messages/data/citations';
import { disableUntrustedMarkersIn } from '@/chat/messages/data/untrustedMarkers';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { onAppEvent } from '@/services/appEvents';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { untilUserChange } from '@/services/session/userChange';
import { stopAll } from '@/services/watchStores';
import type { TurnError } from '@/turns/data/turnTypes';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeConversation, chatIdOf, storedChatIdOf } from '../conversation/conversation';
import { showStoredChat } from '../conversation/sync';
import { canvasCode } from '../features/canvasCode';
import { whyCutShort } from './cutShort';
import { endTurn } from './endTurn';
import { closeQuestionnaire, openQuestionnaire } from './interaction';
import {
  type AnswerInTurn,
  abortStream,
  activeTurnStateOf,
  isRunning,
  setTurnState,
  type Turn,
} from './turn';

/**
 * Ends a turn whose run has ended, even if the reply was cut short. `isJoined`: its stream has joined a run that was
 * already working.
 */
export function completeTurn(chat: ChatSession, turn: Turn, text: string, isJoined: boolean) {
  const runId = activeTurnStateOf(chat)?.runId;
  // Messages that the run hasn't accepted are sent as the next turn.
  if (runId) chat.followUps.finishRun(runId, 'resend');
  const { cleanContent, citations } = parseCitations(text);
  // Keep marks such as `[PLAN:{…}]`, or their cards would disappear for a moment. `cleanContent` only tells whether
  // there is any text.
  const content = turn.reply.withMedia(cleanContent && text.trim());
  const failure = whyCutShort(turn.endedFor ?? turn.endedRun?.status ?? null);
  endTurn(chat, failure ? 'cutShort' : 'finished', {
    failure,
    lastChange: () => ({ ...withFailure(content, failure), citations }),
  });
  if (!isJoined) changeConversation(chat, { wantsSuggestions: true });
  passReplyToCanvas(chat, turn, text);
}

const withFailure = (content: string, failure?: string) =>
  content.trim() || !failure ? { content, failure } : { content: failure };

export function passReplyToCanvas(chat: ChatSession, turn: Turn, response: string) {
  const { replyId, openedCanvas, sawDocument } = turn;
  // The canvas already has the reply's document.
  if (openedCanvas) return;
  const chatId = chatIdOf(chat);
  const messages = chat.messages.getMessages();
  const reply = chat.messages.getMessage(replyId);
  const attachments = reply?.attachments ?? [];
  const { aiMode } = turn.parcel?.selection ?? chat.selection.snapshot();
  const { recoverCanvasAfterTurn, applyReplyToCanvas } = canvasCode.store();
  void applyReplyToCanvas(chatId, {
    assistantMessageId: replyId,
    response: reply ? disableUntrustedMarkersIn(response, reply, messages) : response,
    userPrompt: userMessageText(messages.findLast(({ role }) => role === 'user')?.content),
    aiMode,
    hasFiles: attachments.length > 0,
  });
  void recoverCanvasAfterTurn({ chatId, messageId: replyId, attachments, sawDocument });
}

/** If only the connection was lost, the turn goes on, and `startRecovery` reconnects. */
export function failTurn(chat: ChatSession, turn: Turn, error: TurnError, isJoined: boolean) {
  // The sidebar already shows the new chat, but the service may not have created it.
  if (chat.conversation.snapshot().isChatUnconfirmed) invalidateChatLists();
  // In a joined stream, a temporary error such as a 503 comes from a server in between. The run itself goes on.
  const isTemporary = isJoined && error.httpStatus !== undefined && !isPermanentFailure(error);
  if (isTemporary || isStreamTransportLoss(error.message)) {
    turn.reply.draw();
    setTurnState(chat, {
      status: 'interrupted',
      runId: activeTurnStateOf(chat)?.runId ?? turn.stream?.getRunId(),
    });
    return;
  }

  // The service has no such run any more, but may have stored its reply.
  if (isJoined && error.httpStatus === 404 && activeTurnStateOf(chat)?.status !== 'recovering')
    return void endWithStoredReply(chat, turn, error);

  const answer = turn.parcel?.answer;
  answer?.onFailed(error);
  // An HTTP status means that the service has refused the answers.
  if (answer && error.httpStatus && !isJoined) return reopenQuestionnaire(chat, answer, error.httpStatus);

  const message = getUserFacingErrorMessage(
    error,
    chatText(isJoined ? 'error.genericResearch' : 'error.generic'),
  );
  endTurn(chat, isJoined ? 'broken' : 'refused', {
    failure: message,
    lastChange: ({ content }) => withFailure(content, message),
  });
  void showTurnFailure(chat, turn, error, message);
}

/** If the chat was deleted, another alert says so. Finding that out can take seconds. */
async function showTurnFailure(
  chat: ChatSession,
  { replyId }: Turn,
  { httpStatus }: TurnError,
  message: string,
) {
  const chatId = storedChatIdOf(chat);
  const userChange = untilUserChange();
  if (httpStatus === 404 && chatId && (await isChatDeleted(chatId))) return;
  if (userChange.aborted) return;
  // Close the alert once the user starts another turn or removes the failed reply.
  const dismissal = new AbortController();
  const stop = stopAll([
    chat.turn.subscribe(() => isRunning(chat) && dismissAlert()),
    onAppEvent('replies-deleted', ({ messageIds }) => messageIds?.includes(replyId) && dismissAlert()),
  ]);
  function dismissAlert() {
    stop();
    dismissal.abort();
  }
  showFailure(message, { isUnexpected: true, until: dismissal.signal });
}

/** Opens the questionnaire again. After a 409, it closes if the stored reply no longer asks these questions. */
function reopenQuestionnaire(chat: ChatSession, { question }: AnswerInTurn, httpStatus: number) {
  endTurn(chat, 'withdrawn');
  openQuestionnaire(chat, question);
  const chatId = chatIdOf(chat);
  if (httpStatus !== 409 || !chatId) return;
  showStoredChat(chat, chatId).then(
    () => {
      const reply = chat.messages.getMessages().findLast(({ role }) => role === 'assistant');
      if (!reply?.harnessPendingQuestion) closeQuestionnaire(chat, question.requestId);
    },
    (error) => console.warn('[Chat] Failed to reload after a refused answer:', error),
  );
}

/** Ends a turn without its stream, with the stored reply or the service's record of the run. */
export async function endWithStoredReply(chat: ChatSession, turn: Turn, error: TurnError) {
  abortStream(turn);
  setTurnState(chat, { status: 'recovering' });
  const state = chat.turn.snapshot();
  const chatId = chatIdOf(chat);
  const page = chatId && (await fetchMessagePage(chatId, null).catch(() => null));
  if (state !== chat.turn.snapshot()) return;
  if (!page) return setTurnState(chat, { status: 'interrupted' });
  // The run has accepted the follow-up messages that are stored.
  for (const { id } of page.messages) chat.followUps.markDelivered(id);
  const last = page.messages.at(-1);
  const reply = last?.role === 'assistant' ? last.content : turn.endedRun?.text;
  // Remove the run's to-do list: only the stream would say which steps are done.
  chat.plan.reset();
  const isJoined = true;
  if (reply) completeTurn(chat, turn, reply, isJoined);
  else failTurn(chat, turn, error, isJoined);
}

/** The answers haven't reached the service (status 0). Sent again, they get the same ids, and so count only once. */
export function returnLostAnswer(chat: ChatSession, answer: AnswerInTurn) {
  answer.onFailed(new Error(currentIosUiText(chatTexts, "Couldn't reach the server.")));
  reopenQuestionnaire(chat, answer, 0);
}
