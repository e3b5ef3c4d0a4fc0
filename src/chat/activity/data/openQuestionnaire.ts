import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { asRecord, asText } from '@/services/parse';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { shouldIgnoreQuestionnaire } from '../stores/questionnaireMemory';

export const isAskQuestionnaireTool = (toolName: string) =>
  toolName.trim().toLowerCase().endsWith('.questionnaire');

/** The tool's input shows the questions a moment before the run asks them. */
export function questionnaireFromAskToolInput(toolName: string, input: unknown): Questionnaire | null {
  if (!isAskQuestionnaireTool(toolName)) return null;
  const { questions: asked, requestId, request_id } = asRecord(input);
  const questions = normalizeHarnessQuestions(asked);
  if (questions.length === 0) return null;
  return { requestId: (asText(requestId) ?? asText(request_id) ?? '').trim(), questions };
}

/** What stays open when the run has stopped waiting for a request. */
export function resolveQuestionnaireFrame(open: Questionnaire | null, requestId: string, outcome: string) {
  if (!open || (open.requestId && open.requestId !== requestId)) return open;
  return outcome === 'parked' ? { ...open, requestId, parked: true } : null;
}

/** Where the conversation stood when the questions came. Its messages may get other ids once they are stored. */
export type QuestionnaireOrigin = { replyId?: string; lastUserText?: string };

export const findQuestionnaireOrigin = (messages: ChatMessage[]): QuestionnaireOrigin => ({
  replyId: messages.findLast(({ role }) => role === 'assistant')?.id,
  lastUserText: messages.findLast(({ role }) => role === 'user')?.content,
});

/** The questions that wait while no turn runs: those kept with the last reply, else those that are open and still fit. */
export function recoverQuestionnaire(
  messages: ChatMessage[],
  open: Questionnaire | null,
  origin: QuestionnaireOrigin,
): Questionnaire | null {
  const waits = (questionnaire: Questionnaire) =>
    !shouldIgnoreQuestionnaire(questionnaire) &&
    !messages.some(({ harnessAnsweredQuestion }) => harnessAnsweredQuestion === questionnaire.requestId);

  const reply = messages.findLast(({ role }) => role === 'assistant');
  const stored = reply?.harnessPendingQuestion;
  if (stored && waits(stored)) return stored.requestId === open?.requestId && open.parked ? open : stored;
  if (!open || !waits(open)) return null;

  const { replyId, lastUserText } = findQuestionnaireOrigin(messages);
  const isSameExchange =
    lastUserText !== undefined && lastUserText === origin.lastUserText && !reply?.harnessAnsweredQuestion;
  return replyId === origin.replyId || isSameExchange ? open : null;
}
