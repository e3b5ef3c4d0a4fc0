import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asText } from '@/services/parse';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';

/** The part of a card's state from which its answers are created. */
export type AnswerDraft = {
  answers: QuestionnaireAnswers;
  /** The user's own answers, by question id. */
  other: Record<string, string>;
  notes: string;
  files?: Record<string, MessageAttachment[]>;
};

/** Selected in place of an option when the user enters an answer of their own. */
export const OTHER_ANSWER = '__other__';
export const NOTE_KEY = '*';
export const INTERACTION_ACTION_KEY = '__interaction_action';
/** The ids of the questions that the user has answered, when the others are left to the assistant. */
export const INTERACTION_MANUAL_KEY = '__interaction_manual';
export const DISMISS_ACTION = 'dismiss';
export const DELEGATE_ACTION = 'delegate';
export const PARK_ACTION = 'park';

export const NOTE_MAX_CHARS = 2000;

/**
 * Returns the questions that apply. One that depends on another question only applies if that one does, and has the
 * required answer.
 */
export function applicableQuestions(questions: HarnessQuestion[], answers: QuestionnaireAnswers) {
  const applying = new Set<string>();
  return questions.filter(({ id, showWhen }) => {
    const applies =
      !showWhen ||
      (applying.has(showWhen.questionId) &&
        [answers[showWhen.questionId] ?? []].flat().some((answer) => showWhen.options.includes(answer)));
    if (applies) applying.add(id);
    return applies;
  });
}

export function resolveInteractionDraft(
  questions: HarnessQuestion[],
  draft: AnswerDraft,
): QuestionnaireAnswers {
  const entries = applicableQuestions(questions, draft.answers).map(
    (question) => [question.id, resolveAnswer(question, draft)] as const,
  );
  const note = [NOTE_KEY, draft.notes.trim()] as const;
  return Object.fromEntries([...entries, note].filter(([, answer]) => answer.length > 0));
}

function resolveAnswer({ id, kind }: HarnessQuestion, { answers, other, files }: AnswerDraft) {
  if (files && (kind === 'file' || kind === 'asset'))
    return (files[id] ?? []).map(({ name }) => name).join(', ');
  const answer = answers[id] ?? '';
  const typedAnswer = other[id]?.trim() ?? '';
  if (!Array.isArray(answer)) return answer === OTHER_ANSWER ? typedAnswer : answer.trim();
  const options = answer.filter((option) => option !== OTHER_ANSWER);
  return typedAnswer && answer.includes(OTHER_ANSWER) ? [...options, typedAnswer] : options;
}

export const hasUnfinishedQuestionnaireOther = (
  questions: HarnessQuestion[],
  { answers, other }: Pick<AnswerDraft, 'answers' | 'other'>,
) => questions.some(({ id }) => [answers[id]].flat().includes(OTHER_ANSWER) && !other[id]?.trim());

/** Adds the composer's text to the note. Throws if the note gets too long. */
export function mergeComposerAnswer(
  answers: QuestionnaireAnswers,
  composerText: string,
): QuestionnaireAnswers {
  const note = [asText(answers[NOTE_KEY])?.trim(), composerText.trim()].filter(Boolean).join('\n');
  if (note.length > NOTE_MAX_CHARS) {
    throw new Error(
      currentIosUiText(turnTexts, 'Please shorten your additional instructions to 2,000 characters.'),
    );
  }
  return note ? { ...answers, [NOTE_KEY]: note } : answers;
}
