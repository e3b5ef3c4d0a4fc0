import type { Occasion } from '@/canvas/data/replies/mayOpen';
import type { FinishedReply } from '@/canvas/data/replies/replyArtifacts';
import { isStreamTransportLoss } from '@/chat/activity/data/runSelection';
import { fetchMessagePage, isChatGone } from '@/chat/data/chatDetail';
import { makeSelectedProjectKey } from '@/chat/data/chatScope';
import { markListsStale } from '@/chat/data/chats';
import { parseCitations } from '@/chat/messages/data/citations';
import { knewLetters, whatHoldsPages } from '@/chat/messages/data/othersTexts';
import { keepOwnMarks } from '@/chat/messages/data/ownMarks';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { onAppEvent } from '@/services/appEvents';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { stopAll } from '@/services/watchStores';
import type { TurnError } from '@/turns/data/turnTypes';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeConversation, chatIdOf, storedChatIdOf } from '../conversation/conversation';
import { takeStoredChat } from '../conversation/sync';
import { canvasCode } from '../features/canvasCode';
import type { Parcel } from '../send/parcel';
import { whyCutShort } from './cutShort';
import { endTurn } from './endTurn';
import { closeQuestionnaire, openQuestionnaire } from './interaction';
import { type AnswerInTurn, isRunning, letGoOfStream, moveTurn, runningOf, type Turn } from './turn';

export function completeTurn(chat: ChatSession, turn: Turn, text: string, isJoined: boolean) {
  const runId = runningOf(chat)?.runId;
  if (runId) chat.followUps.finish(runId, 'resend');
  const { cleanContent, citations } = parseCitations(text);
  // With its marks, as it will be stored: what they show would else go, and come back with the stored reply.
  const content = turn.reply.withMedia(cleanContent && text.trim());
  const failure = whyCutShort(turn.endedFor ?? turn.endedRun?.status ?? null);
  endTurn(chat, failure ? 'cutShort' : 'finished', {
    failure,
    lastChange: () => ({ ...withFailure(content, failure), citations }),
  });
  if (!isJoined) changeConversation(chat, { wantsSuggestions: true });
  tellCanvas(chat, turn, text);
}

/** A reply that had said nothing yet has the failure for its text. */
const withFailure = (content: string, failure?: string) =>
  content.trim() || !failure ? { content, failure } : { content: failure };

export function tellCanvas(chat: ChatSession, turn: Turn, response: string) {
  const { replyId, openedCanvas, sawDocument } = turn;
  // What the reply says about a document that it has delivered is none itself.
  if (openedCanvas) return;
  const chatId = chatIdOf(chat);
  const messages = chat.messages.getMessages();
  const reply = chat.messages.getMessage(replyId);
  const attachments = reply?.attachments ?? [];
  const occasion = occasionOf(chat, turn);
  const { recoverCanvasAfterTurn, takeReplyIntoCanvas } = canvasCode.store();
  void takeReplyIntoCanvas(chatId, {
    assistantMessageId: replyId,
    response: reply ? keepOwnMarks(response, reply, messages) : response,
    userPrompt: userMessageText(messages.findLast(({ role }) => role === 'user')?.content),
    ...occasion,
    hasFiles: attachments.length > 0,
  });
  void recoverCanvasAfterTurn({ chatId, messageId: replyId, attachments, sawDocument }, occasion);
}

/** On which depends what may open by itself. */
export function occasionOf(
  chat: ChatSession,
  { replyId, parcel }: { replyId: string; parcel?: Parcel },
): Occasion & Pick<FinishedReply, 'aiMode'> {
  const { contexts, meetings, people } = parcel?.scope ?? chat.scope.snapshot();
  const { aiMode } = parcel?.selection ?? chat.selection.snapshot();
  const reply = chat.messages.getMessage(replyId) ?? { id: replyId, role: 'assistant', content: '' };
  const messages = chat.messages.getMessages();
  const isChosen = aiMode === 'code' || Boolean(parcel?.message.preset);
  const ids = [...contexts.map(makeSelectedProjectKey), ...[...meetings, ...people].map(({ id }) => id)];
  const holder = whatHoldsPages(reply, messages, { isChosen, hasSources: ids.length > 0 });
  return {
    mayOpenPages: holder === 'nothing',
    sources: (holder !== 'others' && ids.sort().join(' ')) || undefined,
    holdsForeign: knewLetters(reply, messages),
    aiMode,
  };
}

export function failTurn(chat: ChatSession, turn: Turn, error: TurnError, isJoined: boolean) {
  // The row that was shown for a minted chat may stand for nothing.
  if (chat.conversation.snapshot().isMinted) markListsStale();
  // The run goes on while something before the service is in trouble.
  const isPassing = isJoined && error.httpStatus !== undefined && !isPermanentFailure(error);
  if (isPassing || isStreamTransportLoss(error.message)) {
    turn.reply.draw();
    moveTurn(chat, { status: 'interrupted', runId: runningOf(chat)?.runId ?? turn.stream?.getRunId() });
    return;
  }

  if (isJoined && error.httpStatus === 404 && runningOf(chat)?.status !== 'recovering')
    return void endForgottenRun(chat, turn, error);

  const answer = turn.parcel?.answer;
  answer?.failed(error);
  if (answer && error.httpStatus && !isJoined) return takeAnswerBack(chat, answer, error.httpStatus);

  const message = getUserFacingErrorMessage(
    error,
    chatText(isJoined ? 'error.genericResearch' : 'error.generic'),
  );
  endTurn(chat, isJoined ? 'broken' : 'refused', {
    failure: message,
    lastChange: ({ content }) => withFailure(content, message),
  });
  void tellFailure(chat, turn, error, message);
}

/** When the chat itself is gone, the app says that, and trying again is no advice. */
async function tellFailure(chat: ChatSession, { replyId }: Turn, { httpStatus }: TurnError, message: string) {
  const chatId = storedChatIdOf(chat);
  if (httpStatus === 404 && chatId && (await isChatGone(chatId))) return;
  // The reply says it too. Whoever tries again, or has written and sent more meanwhile, has moved on.
  const movedOn = new AbortController();
  const stop = stopAll([
    chat.turn.subscribe(() => isRunning(chat) && moveOn()),
    onAppEvent('replies-gone', ({ messageIds }) => messageIds?.includes(replyId) && moveOn()),
  ]);
  function moveOn() {
    stop();
    movedOn.abort();
  }
  showFailure(message, { isUnasked: true, until: movedOn.signal });
}

/** The service refused the answers, and their sender shows why. A 409 says that it asks something else by now. */
function takeAnswerBack(chat: ChatSession, { question }: AnswerInTurn, httpStatus: number) {
  endTurn(chat, 'withdrawn');
  openQuestionnaire(chat, question);
  const chatId = chatIdOf(chat);
  if (httpStatus !== 409 || !chatId) return;
  takeStoredChat(chat, chatId).then(
    () => {
      const reply = chat.messages.getMessages().findLast(({ role }) => role === 'assistant');
      if (!reply?.harnessPendingQuestion) closeQuestionnaire(chat, question.requestId);
    },
    (error) => console.warn('[Chat] Failed to reload after a refused answer:', error),
  );
}

/** The run's stream can't be had any more. Its reply has been stored by then, or is what the run has said. */
export async function endForgottenRun(chat: ChatSession, turn: Turn, error: TurnError) {
  letGoOfStream(turn);
  moveTurn(chat, { status: 'recovering' });
  const state = chat.turn.snapshot();
  const chatId = chatIdOf(chat);
  const page = chatId && (await fetchMessagePage(chatId, null).catch(() => null));
  if (state !== chat.turn.snapshot()) return;
  if (!page) return moveTurn(chat, { status: 'interrupted' });
  for (const { id } of page.messages) chat.followUps.noteTaken(id);
  const last = page.messages.at(-1);
  const reply = last?.role === 'assistant' ? last.content : turn.endedRun?.text;
  // How far its list has got, only the stream would tell.
  chat.plan.reset();
  if (reply) completeTurn(chat, turn, reply, true);
  else failTurn(chat, turn, error, true);
}

/** The answers never reached the service: their card comes back. Sent again, they have the same ids and count once. */
export function returnLostAnswer(chat: ChatSession, answer: AnswerInTurn) {
  answer.failed(new Error(currentIosUiText(chatTexts, "Couldn't reach the server.")));
  takeAnswerBack(chat, answer, 0);
}
