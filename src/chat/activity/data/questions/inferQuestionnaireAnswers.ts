/*
 * Asks the service which answers a typed text contains, and keeps only those that the questions
 * allow. Questions for files are left out before the request, and the reply is then read question
 * by question, so ids that weren't asked about are ignored.
 */
import { callApi } from '@/services/callApi';
import { asRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import { cardFailure } from './cardFailure';
import { ANSWER_MAX_CHARS, collectAnswers, takesFiles } from './questionnaireDraft';

const MAX_QUESTIONS = 10;
const MAX_TEXT_CHARS = 2000;

/** Lets the service find answers in a text that the user has typed into the composer. */
export async function inferQuestionnaireAnswers(
  chatId: string,
  text: string,
  questions: HarnessQuestion[],
  signal?: AbortSignal,
): Promise<QuestionnaireAnswers> {
  const candidates = questions.filter((question) => !takesFiles(question));
  // Saves a request that could not yield an answer.
  if (candidates.length === 0) return {};

  const { answers } = await callApi(apiPath`chat/harness/infer-answers`, {
    changesNothing: true,
    body: {
      chatId,
      text: text.slice(0, MAX_TEXT_CHARS),
      questions: candidates
        .slice(0, MAX_QUESTIONS)
        .map(({ id, question, kind, options }) => ({ id, question, kind, options })),
    },
    signal,
    deadlineMs: 15_000,
    toError: () => cardFailure('Could not read your answers. Please try again.'),
  });
  return collectAnswers(candidates, (question) => validAnswer(question, asRecord(answers)[question.id]));
}

function validAnswer({ kind, options = [] }: HarnessQuestion, answer: unknown) {
  const isOption = (item: unknown): item is string => options.some((option) => option === item);
  // A single string counts as a list of one. One unknown option rejects the whole answer, and so
  // does an empty list.
  if (kind === 'multi_select') {
    const items = [answer].flat();
    return items.length > 0 && items.every(isOption) ? items : undefined;
  }
  // A single choice must equal an option exactly, while other kinds take whatever string comes,
  // cut to the maximum length.
  const fits = typeof answer === 'string' && (kind !== 'single_select' || isOption(answer));
  return fits ? answer.slice(0, ANSWER_MAX_CHARS) : undefined;
}
