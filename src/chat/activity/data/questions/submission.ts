import { distinctFiles, type MessageAttachment } from '@/attachments/data/messageAttachment';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import {
  DELEGATE_ACTION,
  DISMISS_ACTION,
  INTERACTION_ACTION_KEY,
  INTERACTION_MANUAL_KEY,
  mergeComposerAnswer,
  resolveInteractionDraft,
} from '../questionnaireAnswers';
import { cardFailure } from './cardFailure';
import { MAX_QUESTIONNAIRE_ATTACHMENTS } from './fileAnswers';
import { collectAnswers, type QuestionnaireDraft, recommendedAnswer } from './questionnaireDraft';

export const END_QUIZ_ACTION = 'end_quiz';

/** What the user can do instead of answering all questions. */
export type CardAction = typeof DISMISS_ACTION | typeof DELEGATE_ACTION | typeof END_QUIZ_ACTION;

/**
 * Returns the answers and files that a question card sends. Throws if the user's note is too long together with the
 * composer's text.
 */
export function buildSubmission(
  questions: HarnessQuestion[],
  draft: QuestionnaireDraft,
  composerText: string,
  action?: CardAction,
  composerFiles: MessageAttachment[] = [],
) {
  const actionAnswer: QuestionnaireAnswers = action ? { [INTERACTION_ACTION_KEY]: action } : {};
  if (action === DISMISS_ACTION) return { answers: actionAnswer, attachments: [] };

  const userAnswers = mergeComposerAnswer(resolveInteractionDraft(questions, draft), composerText);
  // With "Decide for me", questions without an answer get the recommended one.
  const delegated = action === DELEGATE_ACTION && {
    ...collectAnswers(questions, recommendedAnswer),
    [INTERACTION_MANUAL_KEY]: draft.manual,
  };
  const attachments = distinctFiles([...filesOf(questions, draft), ...composerFiles]);
  return { answers: { ...delegated, ...userAnswers, ...actionAnswer }, attachments };
}

const filesOf = (questions: HarnessQuestion[], { files }: QuestionnaireDraft) =>
  distinctFiles(questions.flatMap(({ id }) => files[id] ?? []));

export function checkFileCount(questions: HarnessQuestion[], draft: QuestionnaireDraft, added: number) {
  if (filesOf(questions, draft).length + added > MAX_QUESTIONNAIRE_ATTACHMENTS)
    throw cardFailure('Attach up to 10 files in total.');
}
