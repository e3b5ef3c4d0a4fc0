import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { asRecord, asText } from '@/services/parse';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { shouldIgnoreQuestionnaire } from '../stores/questionnaireMemory';

// The questionnaire of a run that waits for the user's answers.

export const isAskQuestionnaireTool = (toolName: string) =>
  toolName.trim().toLowerCase().endsWith('.questionnaire');

/** Reads the questions from the input of the tool that asks them, a moment before the run reports them. */
export function questionnaireFromAskToolInput(toolName: string, input: unknown): Questionnaire | null {
  if (!isAskQuestionnaireTool(toolName)) return null;
  const { questions: asked, requestId, request_id } = asRecord(input);
  const questions = normalizeHarnessQuestions(asked);
  if (questions.length === 0) return null;
  return { requestId: (asText(requestId) ?? asText(request_id) ?? '').trim(), questions };
}

/**
 * Returns the open questionnaire after the run has reported the `outcome` of a request. If that is "parked", the user
 * can still answer. Any other outcome closes it.
 */
export function resolveQuestionnaireFrame(open: Questionnaire | null, requestId: string, outcome: string) {
  if (!open || (open.requestId && open.requestId !== requestId)) return open;
  return outcome === 'parked' ? { ...open, requestId, parked: true } : null;
}

/**
 * Identifies the exchange in which the questions were asked. Ids of messages may change when they are stored, so the
 * text counts too.
 */
export type QuestionnaireOrigin = { replyId?: string; lastUserText?: string };

export const findQuestionnaireOrigin = (messages: ChatMessage[]): QuestionnaireOrigin => ({
  replyId: messages.findLast(({ role }) => role === 'assistant')?.id,
  lastUserText: messages.findLast(({ role }) => role === 'user')?.content,
});

/**
 * Returns the questions that wait for an answer when no turn is running: those stored with the last reply, or else the
 * open ones if they belong to the last exchange.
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
