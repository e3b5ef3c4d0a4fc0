import { asRecord, asText } from '@/services/parse';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { Questionnaire } from '@/turns/data/turnTypes';

/** Returns the questions with which a run has ended. The user can still answer them. */
export function pendingQuestionFromMetadata(metadata: unknown): Questionnaire | null {
  const { requestId, questions, askedAt } = asRecord(asRecord(metadata).pendingQuestion);
  const id = asText(requestId);
  const asked = normalizeHarnessQuestions(questions);
  if (!id || asked.length === 0) return null;
  return { requestId: id, questions: asked, askedAt: asText(askedAt) ?? undefined, parked: true };
}

/** Returns the id of the questions that a stored message of the user has answered. */
export const answeredQuestionFromMetadata = (metadata: unknown): string | null =>
  asText(asRecord(asRecord(metadata).question).answered);
