import { asRecord, asText } from '@/services/parse';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { Questionnaire } from '@/turns/data/turnTypes';

/** The questions with which a run ended: the user may still answer them. */
export function pendingQuestionFromMetadata(metadata: unknown): Questionnaire | null {
  const { requestId, questions, askedAt } = asRecord(asRecord(metadata).pendingQuestion);
  const id = asText(requestId);
  const asked = normalizeHarnessQuestions(questions);
  if (!id || asked.length === 0) return null;
  return { requestId: id, questions: asked, askedAt: asText(askedAt) ?? undefined, parked: true };
}

/** The request that a stored message of the user has answered. */
export const answeredQuestionFromMetadata = (metadata: unknown): string | null =>
  asText(asRecord(asRecord(metadata).question).answered);
