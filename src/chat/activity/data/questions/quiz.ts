import type { HarnessQuestion, Questionnaire } from '@/turns/data/turnTypes';
import type { QuestionnaireDraft } from './questionnaireDraft';

export const isCorrectQuizAnswer = ({ quiz }: HarnessQuestion, answer?: string | string[]) =>
  answer !== undefined && answer === quiz?.correctOption;

export function quizPosition(questions: HarnessQuestion[], draft: QuestionnaireDraft) {
  const index = Math.max(0, Math.min(draft.index, questions.length - 1));
  const question = questions[index];
  // In practice mode, the user checks each answer before the next question. A test shows the results only at the end.
  const isPractice = questions[0]?.presentation?.quizMode !== 'test';
  return {
    index,
    question,
    isPractice,
    isLast: index === questions.length - 1,
    /** Whether the correct answer was shown. */
    isChecked: isPractice && draft.checked.includes(question?.id ?? ''),
  };
}

/** Returns a practice quiz with the questions that the user got wrong. */
export const retryQuiz = (
  { requestId, questions }: Questionnaire,
  retryIds: string[],
  title: string,
): Questionnaire => ({
  requestId: `${requestId}:practice`,
  questions: questions
    .filter(({ id }) => retryIds.includes(id))
    .map((question, index) => ({
      ...question,
      presentation: index === 0 ? { mode: 'quiz', quizMode: 'practice', title } : undefined,
    })),
});
