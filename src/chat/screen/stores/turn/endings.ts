/*
 * Takes a turn from the moment the service confirms it to one of its ends: completed, failed,
 * unsent or taken back. Ids that arrive on the way are kept in the running turn's state, where the
 * later steps read them. A failure doesn't have to end the turn: it may leave it interrupted, or
 * look for the stored reply first and then complete or fail it. Where a turn does end, its
 * questionnaire and sending state are settled before `endTurn`, and the stored chat is mostly read
 * after it.
 */
import { isStreamTransportLoss } from '@/chat/activity/data/runSelection';
import { rememberQuestionnaireAnswered } from '@/chat/activity/stores/questionnaireMemory';
import { chatTexts } from '@/chat/chatTexts.copy';
import { fetchMessagePage } from '@/chat/data/chatDetail';
import type { ScopeLists } from '@/chat/data/chatScope';
import { markListsStale } from '@/chat/data/chats';
import type { ServerIds, TurnError } from '@/chat/data/turns/turnTypes';
import { parseCitations } from '@/chat/messages/data/citations';
import { findOutgoing, forgetOutgoing, markUnsent } from '@/chat/messages/stores/outbox';
import { currentIosUiText } from '@/i18n/uiText';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { saveScope } from '../choices/scope';
import type { ModelChoice } from '../choices/selection';
import { changeTurnSettings, persistChatSelection } from '../choices/selection';
import { changeConversation, chatIdOf } from '../conversation/conversation';
import { syncAfterTurn, takeStoredChat } from '../conversation/sync';
import { requestChatTitle } from '../conversation/titles';
import { canvasCode } from '../features/canvasCode';
import { closeQuestionnaire, openQuestionnaire, stopWaiting } from './interaction';
import { type AnswerInTurn, endTurn, moveTurn, runningOf, type Turn } from './turn';

/** The service has the turn, and with it a minted chat and a questionnaire's answers. Harmless when told again. */
export function confirmRun(
  chat: ChatSession,
  { kind, send }: Turn,
  ids: Pick<ServerIds, 'chatId' | 'runId'>,
) {
  const { chatId, runId } = ids;
  if (runId) moveTurn(chat, { runId });
  if (kind === 'harness') chat.plan.onIds(ids);
  // Must be read before the next line forgets the message, as the flag is kept with it.
  const isNewChat = findOutgoing(send?.userMessageId)?.isNewChat;
  if (send) forgetOutgoing(send.userMessageId);
  // A chat id alone doesn't count as acceptance: the answers are remembered and confirmed only
  // once there is a run.
  if (runId && send?.answer) {
    const { question, accepted } = send.answer;
    rememberQuestionnaireAnswered(question.requestId, question.questions);
    accepted();
  }
  if (!chatId) return;

  // Read before the change below clears it. On a second call the chat is no longer minted and the
  // message is forgotten, so `keepNewChat` doesn't run again.
  const { isMinted } = chat.conversation.snapshot();
  changeConversation(chat, { chatId, isMinted: false });
  if (isMinted || isNewChat)
    keepNewChat(chat, chatId, {
      text: send?.text,
      choice: chat.selection.snapshot(),
      scope: chat.scope.snapshot(),
    });
}

/** The service has made the chat with its first message. */
export function keepNewChat(
  chat: ChatSession,
  chatId: string,
  { text, choice, scope }: { text?: string; choice: ModelChoice; scope: ScopeLists },
) {
  persistChatSelection(chatId, choice);
  void saveScope(chatId, scope);
  markListsStale();
  requestChatTitle(chat, chatId, text);
}

export function completeTurn(chat: ChatSession, turn: Turn, text: string, isJoined: boolean) {
  // Read while the turn is still running, because `endTurn` comes further down.
  const runId = runningOf(chat)?.runId;
  if (runId) chat.followUps.finish(runId, 'resend');
  // Drops the service's markers before the citations are parsed: "Done[SEARCH_AUTO_ENABLED:x]"
  // becomes "Done".
  const { cleanContent, citations } = parseCitations(text.replace(/\[SEARCH_AUTO_ENABLED:\w+\]/g, ''));
  stopWaiting(chat);
  endTurn(chat, {
    isSettled: true,
    says: 'stream.finished',
    lastChange: () => ({ content: turn.reply.withMedia(cleanContent), citations }),
  });
  leaveResearch(chat);
  if (!isJoined) changeConversation(chat, { wantsSuggestions: true });
  // The canvas gets the raw text, with its markers and citations, not the cleaned content that the
  // reply shows.
  tellCanvas(chat, turn, text);
  void syncAfterTurn(chat, turn.replyId);
}

/**
 * Neither canvas call is awaited, so the turn's end doesn't wait for them. A joined turn has no
 * `send`: its prompt is then the last user message in the list, or null if there is none, and its
 * mode is the one selected now.
 */
export function tellCanvas(chat: ChatSession, turn: Turn, response: string) {
  const { send, replyId, openedCanvas, sawDocument } = turn;
  const chatId = chatIdOf(chat);
  const attachments = chat.messages.getMessage(replyId)?.attachments ?? [];
  const { recoverCanvasAfterTurn, takeReplyIntoCanvas } = canvasCode.store();
  void takeReplyIntoCanvas(chatId, {
    assistantMessageId: replyId,
    response,
    userPrompt:
      send?.text ?? chat.messages.getMessages().findLast(({ role }) => role === 'user')?.content ?? null,
    aiMode: (send?.choice ?? chat.selection.snapshot()).aiMode,
    hasFiles: attachments.length > 0,
  });
  void recoverCanvasAfterTurn({
    chatId,
    messageId: replyId,
    attachments,
    alreadyOpened: openedCanvas,
    sawDocument,
  });
}

/**
 * The order of the cases matters. A lost connection comes first and returns early, so the message
 * isn't marked as unsent and the answers aren't reported as failed. Next come a joined run that
 * the service has forgotten and answers that it refused. Whatever is left ends the turn with an
 * error message.
 */
export function failTurn(chat: ChatSession, turn: Turn, error: TurnError, isJoined: boolean) {
  // The row that was shown for a minted chat may stand for nothing.
  if (chat.conversation.snapshot().isMinted) markListsStale();
  // The run goes on while something before the service is in trouble.
  const isPassing = isJoined && error.httpStatus !== undefined && !isPermanentFailure(error);
  if (isPassing || isStreamTransportLoss(error.message)) {
    turn.reply.draw();
    // If no run id has been confirmed yet, the stream may already know it. Recovery needs it to
    // find the run.
    moveTurn(chat, { status: 'interrupted', runId: runningOf(chat)?.runId ?? turn.stream?.getRunId() });
    return;
  }

  // `endForgottenRun` sets "recovering" and may call this function again with the same 404.
  // Without the status check, the two would call each other over and over.
  if (isJoined && error.httpStatus === 404 && runningOf(chat)?.status !== 'recovering')
    return void endForgottenRun(chat, turn, error);

  const answer = turn.send?.answer;
  answer?.failed(error);
  stopWaiting(chat);
  // Needs an HTTP status, which shows that the service replied. An answer that failed without one
  // goes on to the general error below.
  if (answer && error.httpStatus && !isJoined) return takeAnswerBack(chat, turn, answer, error.httpStatus);

  const message = getUserFacingErrorMessage(
    error,
    chatText(isJoined ? 'error.genericResearch' : 'error.generic'),
  );
  if (!isJoined && turn.send) markUnsent(turn.send.userMessageId, { failure: message });
  // Text that has already arrived stays. Only an empty reply shows the error message in its place.
  endTurn(chat, { isSettled: isJoined, lastChange: ({ content }) => ({ content: content || message }) });
  leaveResearch(chat);
  showFailure(message);
  void syncAfterTurn(chat, turn.replyId);
}

/** The service refused the answers, and their sender shows why. A 409 says that it asks something else by now. */
function takeAnswerBack(chat: ChatSession, turn: Turn, { question }: AnswerInTurn, httpStatus: number) {
  // The reply and the user's message go first, then the card opens again with the same question.
  removeTurn(chat, turn);
  openQuestionnaire(chat, question);
  const chatId = chatIdOf(chat);
  if (httpStatus !== 409 || !chatId) return;
  takeStoredChat(chat, chatId).then(
    () => {
      // After the reload, the card stays only if the last reply still has a pending question.
      const reply = chat.messages.getMessages().findLast(({ role }) => role === 'assistant');
      if (!reply?.harnessPendingQuestion) closeQuestionnaire(chat, question.requestId);
    },
    (error) => console.warn('[Chat] Failed to reload after a refused answer:', error),
  );
}

/** The service keeps a run's stream for a while only. Its reply has been stored by then. */
async function endForgottenRun(chat: ChatSession, turn: Turn, error: TurnError) {
  moveTurn(chat, { status: 'recovering' });
  // Taken after the move to "recovering", so that any later change of the turn's state, such as a
  // stop during the request, makes the comparison below fail and this function give up.
  const state = chat.turn.snapshot();
  const chatId = chatIdOf(chat);
  const page = chatId && (await fetchMessagePage(chatId, null).catch(() => null));
  if (state !== chat.turn.snapshot()) return;
  // Without a chat id or a readable page, nothing is known about the reply, so the turn stays
  // interrupted instead of failing.
  if (!page) return moveTurn(chat, { status: 'interrupted' });
  const last = page.messages.at(-1);
  // A last message from the assistant is taken as the run's reply. If the user's message is last,
  // no reply was stored, and the original error ends the turn.
  if (last?.role === 'assistant') completeTurn(chat, turn, last.content, true);
  else failTurn(chat, turn, error, true);
}

/** The service knows nothing of the message: it stands in its chat, and can be sent again. */
export function endUnsent(chat: ChatSession, { send }: Turn) {
  if (send) markUnsent(send.userMessageId);
  stopWaiting(chat);
  endTurn(chat, { says: 'activity.notSent' });
  leaveResearch(chat);
}

/** The answers never reached the service: their card comes back. Sent again, they have the same ids and count once. */
export function returnLostAnswer(chat: ChatSession, turn: Turn, answer: AnswerInTurn) {
  answer.failed(new Error(currentIosUiText(chatTexts, "Couldn't reach the server.")));
  // The 0 stands for no HTTP status. It isn't 409, so the card comes back without a reload of the
  // chat.
  takeAnswerBack(chat, turn, answer, 0);
}

/** As if it had never been sent. */
export function removeTurn(chat: ChatSession, { replyId, send }: Turn) {
  // A joined turn has no `send`, so only its reply is removed.
  chat.messages.setMessages((all) => all.filter(({ id }) => id !== replyId && id !== send?.userMessageId));
  endTurn(chat);
  void syncAfterTurn(chat, replyId);
}

/** Deep research is asked for one turn at a time. */
function leaveResearch(chat: ChatSession) {
  // Other search modes stay as they are. `removeTurn` doesn't call this, so after answers are
  // taken back, research is still chosen for the next try.
  if (chat.selection.snapshot().searchMode === 'research') changeTurnSettings(chat, { searchMode: 'auto' });
}
