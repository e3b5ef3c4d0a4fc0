import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { asRecord, asText } from '@/services/parse';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { shouldIgnoreQuestionnaire } from '../stores/questionnaireMemory';

// A run can ask the user questions. If it ends before they have answered, the questionnaire is "parked": it stays open,
// and the answers start a new turn.

export const isAskQuestionnaireTool = (toolName: string) =>
  toolName.trim().toLowerCase().endsWith('.questionnaire');

/** The tool's input contains the questions a moment before the run reports them, perhaps without their id. */
export function questionnaireFromAskToolInput(toolName: string, input: unknown): Questionnaire | null {
  if (!isAskQuestionnaireTool(toolName)) return null;
  const { questions: asked, requestId, request_id } = asRecord(input);
  const questions = normalizeHarnessQuestions(asked);
  if (questions.length === 0) return null;
  return { requestId: (asText(requestId) ?? asText(request_id) ?? '').trim(), questions };
}

/**
 * Returns the questionnaire that stays open when a run no longer waits for `requestId`: a "parked" one, or one with
 * another id.
 */
export function resolveQuestionnaireFrame(open: Questionnaire | null, requestId: string, outcome: string) {
  if (!open || (open.requestId && open.requestId !== requestId)) return open;
  return outcome === 'parked' ? { ...open, requestId, parked: true } : null;
}

/**
 * The exchange in which the questions were asked. The reply's id may change when it is stored, so the user's text
 * counts too.
 */
export type QuestionnaireOrigin = { replyId?: string; lastUserText?: string };

export const findQuestionnaireOrigin = (messages: ChatMessage[]): QuestionnaireOrigin => ({
  replyId: messages.findLast(({ role }) => role === 'assistant')?.id,
  lastUserText: messages.findLast(({ role }) => role === 'user')?.content,
});

/**
 * Returns the unanswered questions between turns: those stored with the last reply, or else the open ones, if no other
 * turn has followed.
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
    // Returning the same object avoids another render.
    return stored.requestId === open?.requestId && open.parked ? open : stored;
  if (!open || !isUnanswered(open)) return null;

  const { replyId, lastUserText } = findQuestionnaireOrigin(messages);
  const isSameExchange =
    lastUserText !== undefined && lastUserText === origin.lastUserText && !reply?.harnessAnsweredQuestion;
  return replyId === origin.replyId || isSameExchange ? open : null;
}
