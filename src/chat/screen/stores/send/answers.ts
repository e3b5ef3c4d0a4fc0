import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { describeAnswers } from '@/chat/activity/data/describeAnswers';
import {
  DISMISS_ACTION,
  INTERACTION_ACTION_KEY,
  NOTE_KEY,
  PARK_ACTION,
} from '@/chat/activity/data/questionnaireAnswers';
import {
  answeredQuestionFromMetadata,
  pendingQuestionFromMetadata,
} from '@/chat/activity/data/storedQuestions';
import { addGivenAnswers } from '@/chat/activity/stores/givenAnswers';
import {
  rememberQuestionnaireAnswered,
  rememberQuestionnaireDismissed,
} from '@/chat/activity/stores/questionnaireMemory';
import type { OnAnswer } from '@/chat/activity/stores/questions/submitAnswers';
import { removeAttachments } from '@/chat/composer/stores/nextMessage';
import { fetchChatWithMessages } from '@/chat/data/chatDetail';
import { NO_SCOPE } from '@/chat/data/chatScope';
import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import { containsPasted, namesSite } from '@/chat/messages/data/othersTexts';
import { noteSentText } from '@/chat/messages/stores/sentTexts';
import { showChat } from '@/chat/screen/data/showChat';
import { turnTexts } from '@/chat/turnTexts.copy';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText, type UiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { lazyModule } from '@/services/lazyModule';
import { mayHaveActed } from '@/services/makeOnce';
import { asRecord, asText } from '@/services/parse';
import { requestCancelled } from '@/services/requests';
import { signedInUserId, untilUserChange } from '@/services/session/userChange';
import { pollUntil } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { answerApproval, answerQuestions, dismissQuestions } from '@/turns/data/harnessControls';
import type { Questionnaire, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import { chatText, showChatError, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { chatIdOf, type Visit, visitOf } from '../conversation/conversation';
import { showStoredChat } from '../conversation/sync';
import { endTurn } from '../turn/endTurn';
import { runAcceptingMessages } from '../turn/followUps';
import {
  closeApproval,
  closeQuestionnaire,
  openQuestionnaireOf,
  resolveQuestionnaire,
} from '../turn/interaction';
import { recoverInterruptedTurn } from '../turn/recovery';
import { activeTurnStateOf, isRunning } from '../turn/turn';
import { deliverUnseen } from '../turn/unseenDelivery';
import { idsForAnswerTurn } from './answerTurnIds';
import { changeMessage, packAnswers } from './parcel';
import { completeScope, openStream } from './sendSteps';
import { sendTurn } from './sendTurn';

// A run (the service's work on a turn) can ask the user questions. If it ends without answers, the questionnaire is
// "parked": its answers start a new turn.

const questionCards = lazyModule(() => import('@/chat/activity/stores/questions/questionCard'));

/** Enough time to rejoin the run's stream. */
const OUTCOME_TIMEOUT_MS = 6000;
/** The database's error code for a missing row, such as a deleted chat. */
const NO_SUCH_ROW = 'PGRST116';

const failure = (text: UiText<typeof turnTexts>) => new Error(currentIosUiText(turnTexts, text));

/** Only the run's stream reports whether the run has accepted an answer. */
function rejoinLostStream(chat: ChatSession) {
  if (activeTurnStateOf(chat)?.status === 'interrupted') void recoverInterruptedTurn(chat);
}

/** Returns false if the run may not have received the decision. */
export async function decideApproval(chat: ChatSession, callId: string, decision: 'allow' | 'deny') {
  const { answering } = visitOf(chat);
  const run = runAcceptingMessages(chat);
  if (!run) return false;
  if (answering.has(callId)) return true;

  answering.add(callId);
  const { ok, gone } = await answerApproval({ ...run, callId, decision });
  answering.delete(callId);
  if (!ok && !gone) return false;
  // If the request was decided on another device (`gone`), close it too: it would hide the next one.
  closeApproval(chat, callId);
  rejoinLostStream(chat);
  return true;
}

/** The open questions and their chat. The user may open another chat before their answers and files are ready. */
const openQuestionOf = (chat: ChatSession) => ({
  visit: visitOf(chat),
  chatId: chatIdOf(chat),
  question: openQuestionnaireOf(chat),
  run: runAcceptingMessages(chat),
  askingMessage: findAskingMessage(chat),
});

/** The message that led to the questions. Later ones are unsent: the service accepts none while questions are open. */
const findAskingMessage = (chat: ChatSession) =>
  chat.messages
    .getMessages()
    .findLast(
      ({ role, harnessSteer, outgoing }) => role === 'user' && !harnessSteer && outgoing !== 'unsent',
    );

type Answer = {
  chat: ChatSession;
  visit: Visit;
  chatId: string;
  question: Questionnaire;
  run: ReturnType<typeof runAcceptingMessages>;
  answers: QuestionnaireAnswers;
  files: MessageAttachment[];
  /** Whether the user has left the conversation. The answers are still delivered. */
  hasLeft: () => boolean;
  userChange: AbortSignal;
};

/**
 * Sends the answers to the questionnaire's run if that still waits, otherwise with a new turn. Throws an error whose
 * text is for the user, or a cancellation. If the user has left the chat meanwhile, an alert tells them of the error.
 */
export async function answerCurrentQuestionnaire(
  chat: ChatSession,
  answers: QuestionnaireAnswers,
  { attachments: files = [] }: { attachments?: MessageAttachment[] } = {},
  { visit, chatId, question, run, askingMessage } = openQuestionOf(chat),
) {
  if (!question) throw failure('This questionnaire is no longer current.');
  const { requestId } = question;
  if (!chatId || !requestId) throw failure('Waiting for the question. Please try again.');
  if (visit.answering.has(requestId)) throw failure('Your answer is already being submitted.');

  const hasLeft = () => visit !== visitOf(chat);
  const userChange = untilUserChange();
  const answer = { chat, visit, chatId, question, run, answers, files, hasLeft, userChange };
  const given = describeAnswers(question.questions, answers);
  if (askingMessage && given.some(({ answer: text }) => containsPasted(text) && namesSite(text)))
    void noteSentText(chatId, askingMessage.content, true);
  visit.answering.add(requestId);
  try {
    const isInRun = !question.parked && (hasLeft() ? run !== null : isRunning(chat));
    const isDelivered = isInRun && (await answerRun(answer));
    if (isDelivered) {
      const message = hasLeft() ? askingMessage : findAskingMessage(chat);
      if (message) void addGivenAnswers(chatId, message.id, given);
    } else await answerParked(answer);
  } catch (error) {
    if (hasLeft() && !userChange.aborted) reportUnconfirmed(chatId);
    throw error;
  } finally {
    visit.answering.delete(requestId);
  }
  rememberQuestionnaireAnswered(requestId, question.questions);
  if (answers[INTERACTION_ACTION_KEY] === DISMISS_ACTION) rememberQuestionnaireDismissed(requestId);
  closeQuestionnaire(chat, requestId);
}

/** The card in the chat keeps the answers. */
function reportUnconfirmed(chatId: string) {
  const open = {
    text: currentCopy(getChatSecondaryCopy).text('action.open'),
    onPress: () => showChat({ chatId }),
  };
  showAlert(
    chatText('error.title'),
    currentIosUiText(turnTexts, 'Could not confirm your answer. Please try again.'),
    [{ text: chatText('action.notNow'), style: 'cancel' }, open],
    { isUnexpected: true },
  );
}

function failToRead(error: unknown): never {
  console.warn('[Chat] Failed to read the chat of a question:', error);
  throw failure(
    asRecord(error).code === NO_SUCH_ROW
      ? 'This questionnaire is no longer current.'
      : 'Could not answer the turn. Please try again.',
  );
}

const waitUntil = (isDone: () => boolean, timeoutMs = 30_000) =>
  pollUntil(async () => isDone(), { isDone: Boolean, intervalMs: 100, timeoutMs });

/**
 * Returns false if the run has parked its questions, so that a new turn must answer them. Files always need a new turn:
 * with files, this only asks the run to park.
 */
async function answerRun({ chat, visit: { outcomes }, question, answers, files, hasLeft, ...asked }: Answer) {
  const { requestId } = question;
  const run = hasLeft() ? asked.run : runAcceptingMessages(chat);
  if (!run) throw failure('Waiting for the question. Please try again.');
  try {
    const sent = files.length > 0 ? { [INTERACTION_ACTION_KEY]: PARK_ACTION } : answers;
    await answerQuestions({ ...run, requestId, answers: sent });
  } catch (error) {
    // If only the response was lost, the run's stream reports the answers.
    if (mayHaveActed(error) && !hasLeft()) {
      rejoinLostStream(chat);
      await waitUntil(() => hasLeft() || outcomes.has(requestId), OUTCOME_TIMEOUT_MS);
    }
    if (hasLeft()) throw error;
    const outcome = outcomes.get(requestId);
    if (outcome === 'answered') return true;
    if (outcome === 'parked' && mayHaveActed(error)) return false;
    // 409: the run no longer waits for these answers.
    if (asRecord(error).httpStatus !== 409) throw error;
    resolveQuestionnaire(chat, requestId, 'parked');
    endTurn(chat, 'parked');
    return false;
  }

  if (!hasLeft()) rejoinLostStream(chat);
  // The run's stream reports the outcome, unless the run ends first.
  await waitUntil(
    () => hasLeft() || outcomes.has(requestId) || runAcceptingMessages(chat)?.runId !== run.runId,
  );
  // Without files, the run has the answers.
  if (hasLeft()) return files.length === 0;
  if (!outcomes.has(requestId)) throw failure('Could not confirm your answer. Please try again.');
  return outcomes.get(requestId) !== 'parked';
}

async function answerParked({ chat, chatId, question, answers, files, hasLeft, userChange }: Answer) {
  const { requestId } = question;
  // Other devices only get the message's text, so it is what the user has written, if anything.
  const { [NOTE_KEY]: note, ...others } = answers;
  const text = asText(note) ?? currentIosUiText(turnTexts, 'Continue the task using my answers.');
  // Packed at once, as the user may open another chat before the message is sent.
  const parcel = packAnswers(chat, text, files);
  if (hasLeft()) {
    changeMessage(parcel, { chatId, isNewChat: false, newChat: undefined });
    parcel.scope = NO_SCOPE;
    await completeScope(parcel);
  }

  if (!(await waitUntil(() => hasLeft() || !isRunning(chat)))) {
    throw failure('The turn is still finishing. Please try again.');
  }
  if (answers[INTERACTION_ACTION_KEY] === DISMISS_ACTION) return dismissQuestions(chatId, requestId);

  await untilOnline(userChange);
  if (!(await isStillAsked(chatId, requestId))) {
    if (!hasLeft()) await showStoredChat(chat, chatId);
    closeQuestionnaire(chat, requestId);
    throw failure(
      'This questionnaire is no longer current. Reload the conversation to see its latest state.',
    );
  }

  const { userId: id, assistantId: replyId } = await idsForAnswerTurn(chatId, requestId, answers, files);
  // By now, the reply with the questions may have the service's time, which is later if the device's clock is slow.
  changeMessage(parcel, { id, replyId, createdAt: timeForNextMessage(chat.messages.getMessages()) });
  if (userChange.aborted) throw requestCancelled();
  // The new turn calls `onAccepted` or `onFailed`.
  await new Promise<void>((onAccepted, onFailed) => {
    parcel.answer = { question: { ...question, parked: true }, answers, onAccepted, onFailed };
    if (hasLeft()) return deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, [], callbacks));
    void sendTurn(chat, () => parcel).then((isSent) => {
      if (!isSent) onFailed(failure('Could not answer the turn. Please try again.'));
    });
  });
  void addGivenAnswers(chatId, id, describeAnswers(question.questions, others));
}

/** Whether the last reply still waits for this answer. The service may lag behind a run that has just ended. */
async function isStillAsked(chatId: string, requestId: string) {
  async function read() {
    const { messages } = await fetchChatWithMessages(chatId).catch(failToRead);
    if (messages.some((message) => answeredQuestionFromMetadata(message.harness_metadata) === requestId))
      return 'answered';
    const lastReply = messages.findLast(({ role }) => role === 'assistant');
    const pending = pendingQuestionFromMetadata(lastReply?.harness_metadata);
    return pending?.requestId === requestId ? 'asked' : null;
  }
  const state = await pollUntil(read, { isDone: Boolean, intervalMs: 1000, timeoutMs: STALE_FOR_MS });
  return state === 'asked';
}

/** Submits the card's answers so far, with the composer's text as a note and the composer's files. */
export async function answerFromComposer(chat: ChatSession) {
  const asked = openQuestionOf(chat);
  const { visit, question: questionnaire } = asked;
  // `answerCurrentQuestionnaire` adds the id itself to the same set.
  const key = `composer ${questionnaire?.requestId}`;
  if (!questionnaire || visit.answering.has(key)) return;

  const { attachments } = chat.next.snapshot();
  const answer: OnAnswer = (answers, files) => answerCurrentQuestionnaire(chat, answers, files, asked);
  visit.answering.add(key);
  try {
    const { cardSubject, submitFromComposer } = await questionCards.load();
    const subject = cardSubject(questionnaire, chatIdOf(chat), signedInUserId() ?? undefined);
    const { isSent, errorText } = await submitFromComposer(subject, answer, chat.draft, attachments);
    if (isSent) removeAttachments(chat.next, attachments);
    if (visit !== visitOf(chat)) return;
    if (errorText) showFailure(errorText);
  } catch {
    if (visit === visitOf(chat)) showChatError('error.generic');
  } finally {
    visit.answering.delete(key);
  }
}
