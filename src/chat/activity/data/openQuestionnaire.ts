import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { asRecord, asText } from '@/services/parse';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { shouldIgnoreQuestionnaire } from '../stores/questionnaireMemory';

// The questionnaire that a run has opened, and that waits for the user's answers.

export const isAskQuestionnaireTool = (toolName: string) =>
  toolName.trim().toLowerCase().endsWith('.questionnaire');

/**
 * Reads the questions from the input of the tool that asks them. They arrive there a moment earlier than from the run.
 */
export function questionnaireFromAskToolInput(toolName: string, input: unknown): Questionnaire | null {
  if (!isAskQuestionnaireTool(toolName)) return null;
  const { questions: asked, requestId, request_id } = asRecord(input);
  const questions = normalizeHarnessQuestions(asked);
  if (questions.length === 0) return null;
  return { requestId: (asText(requestId) ?? asText(request_id) ?? '').trim(), questions };
}

/**
 * Returns the open questionnaire after the run has reported the `outcome` of a request. With "parked", the user can
 * still answer. Any other outcome closes the questionnaire, unless it belongs to another request.
 */
export function resolveQuestionnaireFrame(open: Questionnaire | null, requestId: string, outcome: string) {
  if (!open || (open.requestId && open.requestId !== requestId)) return open;
  return outcome === 'parked' ? { ...open, requestId, parked: true } : null;
}

/**
 * Identifies the exchange in which the questions were asked. It contains the user's text, because the ids of messages
 * may change when they are stored.
 */
export type QuestionnaireOrigin = { replyId?: string; lastUserText?: string };

export const findQuestionnaireOrigin = (messages: ChatMessage[]): QuestionnaireOrigin => ({
  replyId: messages.findLast(({ role }) => role === 'assistant')?.id,
  lastUserText: messages.findLast(({ role }) => role === 'user')?.content,
});

/**
 * Returns the questions that wait for an answer while no turn is running: those stored with the last reply, or else the
 * open ones if they still belong to the last exchange.
 */
export function recoverQuestionnaire(
  messages: ChatMessage[],
  open: Questionnaire | null,
  origin: QuestionnaireOrigin,
): Questionnaire | null {
  const isUnanswered = (questionnaire: Questionnaire) =>
    !shouldIgnoreQuestionnaire(questionnaire) &&
    !messages.some(({ harnessAnsweredQuestion }) => harnessAnsweredQuestion === questionnaire.requestId);

  const reply = messages.findLast(({ role }) => role === 'assistant');
  const stored = reply?.harnessPendingQuestion;
  if (stored && isUnanswered(stored))
    return stored.requestId === open?.requestId && open.parked ? open : stored;
  if (!open || !isUnanswered(open)) return null;

  const { replyId, lastUserText } = findQuestionnaireOrigin(messages);
  const isSameExchange =
    lastUserText !== undefined && lastUserText === origin.lastUserText && !reply?.harnessAnsweredQuestion;
  return replyId === origin.replyId || isSameExchange ? open : null;
}
