import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asText } from '@/services/parse';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';

/** The part of a question card's state from which the answers are made. */
export type AnswerDraft = {
  answers: QuestionnaireAnswers;
  /** Answers that were typed in place of an option, by question id. */
  other: Record<string, string>;
  notes: string;
  files?: Record<string, MessageAttachment[]>;
};

/** The option "Something else…". */
export const OTHER_ANSWER = '__other__';
/** Answers are sent by question id, and the user's note under this key. */
export const NOTE_KEY = '*';
/** The key under which an action is sent, such as `DISMISS_ACTION`. */
export const INTERACTION_ACTION_KEY = '__interaction_action';
/** With `DELEGATE_ACTION`: the ids of the questions that the user has answered, except with files. */
export const INTERACTION_MANUAL_KEY = '__interaction_manual';
export const DISMISS_ACTION = 'dismiss';
export const DELEGATE_ACTION = 'delegate';
/** Ends the run but keeps its questions open, because answers with files need a new turn. */
export const PARK_ACTION = 'park';

export const NOTE_MAX_CHARS = 2000;

/** Leaves out questions whose `showWhen` isn't met, and those that depend on them. */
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

/** Returns the answers as they are sent, without empty ones. */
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

/** Whether the user has selected "Something else…" but not typed anything. */
export const hasUnfinishedQuestionnaireOther = (
  questions: HarnessQuestion[],
  { answers, other }: Pick<AnswerDraft, 'answers' | 'other'>,
) => questions.some(({ id }) => [answers[id]].flat().includes(OTHER_ANSWER) && !other[id]?.trim());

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
