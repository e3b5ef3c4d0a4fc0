import {
  applicableQuestions,
  DISMISS_ACTION,
  hasUnfinishedQuestionnaireOther,
  INTERACTION_ACTION_KEY,
  mergeComposerAnswer,
  PARK_ACTION,
  resolveInteractionDraft,
} from '@/chat/activity/data/questionnaireAnswers';
import { newDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import { pendingQuestionFromMetadata } from '@/chat/activity/data/storedQuestions';
import {
  readQuestionnaireDraft,
  rememberQuestionnaireAnswered,
} from '@/chat/activity/stores/questionnaireMemory';
import { distinctFiles, type MessageAttachment } from '@/chat/data/attachments/messageAttachment';
import { uploadAttachments } from '@/chat/data/attachments/uploadAttachments';
import { fetchChatWithMessages } from '@/chat/data/chatDetail';
import { answerApproval, answerQuestions, dismissQuestions } from '@/chat/data/turns/harnessControls';
import type { Questionnaire, QuestionnaireAnswers } from '@/chat/data/turns/turnTypes';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText, type UiText } from '@/i18n/uiText';
import { asRecord } from '@/services/parse';
import { isRequestCancelled, requestCancelled } from '@/services/requests';
import { pollUntil } from '@/services/timing';
import { chatText, showChatError, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { removeAttachments } from '../composer';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { syncAfterTurn, takeStoredChat } from '../conversation/sync';
import { runOf } from '../turn/followUps';
import { closeApproval, closeQuestionnaire, resolveQuestionnaire } from '../turn/interaction';
import { recoverInterruptedTurn } from '../turn/recovery';
import { endTurn, isRunning, runningOf } from '../turn/turn';
import { idsForAnswerTurn } from './answerTurnIds';
import { sendChatTurn } from './sendChatTurn';

const failure = (text: UiText<typeof turnTexts>) => new Error(currentIosUiText(turnTexts, text));

export async function decideApproval(chat: ChatSession, decision: 'allow' | 'deny') {
  const { answering } = visitOf(chat);
  const callId = chat.interaction.snapshot().approval?.callId;
  const run = runOf(chat);
  if (!callId || !run || answering.has(callId)) return;

  answering.add(callId);
  const isTaken = await answerApproval({ ...run, callId, decision });
  answering.delete(callId);
  if (isTaken) closeApproval(chat, callId);
  else if (chat.interaction.snapshot().approval?.callId === callId) showChatError('error.genericResearch');
}

type Answer = {
  chat: ChatSession;
  chatId: string;
  question: Questionnaire;
  answers: QuestionnaireAnswers;
  files: MessageAttachment[];
  /** Waits for the work, and fails as cancelled when the conversation has been left meanwhile. */
  here: <Result>(work: Promise<Result>) => Promise<Result>;
};

/**
 * Delivers the answers to the open questionnaire: to its run while that waits, else with a new turn. Fails
 * with an error whose message may be shown, or as cancelled after a stop or a change of conversation.
 */
export async function answerCurrentQuestionnaire(
  chat: ChatSession,
  answers: QuestionnaireAnswers,
  { attachments: files = [] }: { attachments?: MessageAttachment[] } = {},
) {
  const visit = visitOf(chat);
  const chatId = chatIdOf(chat);
  const question = chat.interaction.snapshot().questionnaire;
  if (!question) throw failure('This questionnaire is no longer current.');
  const { requestId } = question;
  if (!chatId || !requestId) throw failure('Waiting for the question. Please try again.');
  if (visit.answering.has(requestId)) throw failure('Your answer is already being submitted.');

  const here: Answer['here'] = (work) =>
    work.finally(() => {
      if (visit !== visitOf(chat)) throw requestCancelled();
    });
  const answer = { chat, chatId, question, answers, files, here };
  const typed = chat.draft.getSnapshot();
  visit.answering.add(requestId);
  try {
    const isDelivered = !question.parked && isRunning(chat) && (await answerRun(answer));
    if (!isDelivered) await answerParked(answer);
  } finally {
    visit.answering.delete(requestId);
  }
  rememberQuestionnaireAnswered(requestId, question.questions);
  closeQuestionnaire(chat, requestId);
  if (chat.draft.getSnapshot() === typed) chat.draft.set('');
}

const waitUntil = (isDone: () => boolean) =>
  pollUntil(async () => isDone(), { isDone: Boolean, intervalMs: 100, timeoutMs: 30_000 });

/** False when the run has parked the questions instead. Files can only travel with a new turn. */
async function answerRun({ chat, question: { requestId }, answers, files, here }: Answer) {
  const run = runOf(chat);
  const runReplyId = runningOf(chat)?.turn.replyId;
  const { outcomes } = visitOf(chat);
  if (!run) throw failure('Waiting for the question. Please try again.');
  try {
    const sent = files.length > 0 ? { [INTERACTION_ACTION_KEY]: PARK_ACTION } : answers;
    await here(answerQuestions({ ...run, requestId, answers: sent }));
  } catch (error) {
    // The run may have taken the answers although its reply to them was lost.
    if (outcomes.get(requestId) === 'answered') return true;
    if (asRecord(error).httpStatus !== 409) throw error;
    resolveQuestionnaire(chat, requestId, 'parked');
    endTurn(chat);
    if (runReplyId) void syncAfterTurn(chat, runReplyId);
    return false;
  }

  // Only the stream tells what became of them.
  if (runningOf(chat)?.status === 'interrupted') void recoverInterruptedTurn(chat);
  await here(waitUntil(() => outcomes.has(requestId) || runOf(chat)?.runId !== run.runId));
  if (!outcomes.has(requestId)) throw failure('Could not confirm your answer. Please try again.');
  return outcomes.get(requestId) !== 'parked';
}

async function answerParked({ chat, chatId, question, answers, files, here }: Answer) {
  const { requestId } = question;
  const visit = visitOf(chat);
  if (!(await here(waitUntil(() => !isRunning(chat) || visit !== visitOf(chat))))) {
    throw failure('The turn is still finishing. Please try again.');
  }
  if (answers[INTERACTION_ACTION_KEY] === DISMISS_ACTION) return here(dismissQuestions(chatId, requestId));

  const { messages } = await here(fetchChatWithMessages(chatId));
  const lastReply = messages.findLast(({ role }) => role === 'assistant');
  if (pendingQuestionFromMetadata(lastReply?.harness_metadata)?.requestId !== requestId) {
    await here(takeStoredChat(chat, chatId));
    closeQuestionnaire(chat, requestId);
    throw failure(
      'This questionnaire is no longer current. Reload the conversation to see its latest state.',
    );
  }

  const ids = await here(idsForAnswerTurn(chatId, requestId, answers, files));
  const acceptance = new Promise<void>((accepted, failed) => {
    const questionnaire = {
      ...ids,
      question: { ...question, parked: true },
      answers,
      files,
      accepted,
      failed,
    };
    const text = currentIosUiText(turnTexts, 'Continue the task using my answers.');
    void sendChatTurn(chat, text, { questionnaire }).then((isSent) => {
      if (!isSent) failed(failure('Could not answer the turn. Please try again.'));
    });
  });
  await here(acceptance);
}

/** Sends what the card holds so far, with the composer's text as the note and its files. */
export async function answerFromComposer(chat: ChatSession) {
  const visit = visitOf(chat);
  const open = chat.interaction.snapshot().questionnaire;
  if (!open) return;
  // The upload comes before the answer is marked as on its way.
  const mark = `composer ${open.requestId}`;
  if (visit.answering.has(open.requestId) || visit.answering.has(mark)) return;

  const card = readQuestionnaireDraft(open.requestId) ?? newDraft([]);
  const questions = applicableQuestions(open.questions, card.answers);
  const { attachments } = chat.composer.snapshot();
  visit.answering.add(mark);
  try {
    if (hasUnfinishedQuestionnaireOther(questions, card))
      throw failure('Complete your other answer before continuing.');
    const answers = mergeComposerAnswer(resolveInteractionDraft(questions, card), chat.draft.getSnapshot());
    const uploaded = await uploadAttachments(attachments, chatIdOf(chat) ?? undefined);
    if (visit !== visitOf(chat)) return;

    const files = [...questions.flatMap(({ id }) => card.files[id] ?? []), ...uploaded];
    await answerCurrentQuestionnaire(chat, answers, { attachments: distinctFiles(files) });
    removeAttachments(chat, attachments);
  } catch (error) {
    if (visit !== visitOf(chat) || isRequestCancelled(error)) return;
    showFailure((error instanceof Error && error.message) || chatText('error.generic'));
  } finally {
    visit.answering.delete(mark);
  }
}
