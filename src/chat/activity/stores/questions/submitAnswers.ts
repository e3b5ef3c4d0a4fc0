/*
 * Checks a questionnaire's answers, uploads the composer's files and hands the result to the
 * `onAnswer` callback. `submitAnswers` first waits for any dictation, then looks for unfinished
 * and overlong answers and checks the number of files; it begins sending the composer's text only
 * once all of that has passed. For an unfinished or overlong answer, it calls `editAnswer` with
 * the question concerned before it throws. A dismissal skips these checks.
 */
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { FileToUpload } from '@/attachments/data/uploadAttachment';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { DISMISS_ACTION, hasUnfinishedQuestionnaireOther } from '@/chat/activity/data/questionnaireAnswers';
import { isAnswerTooLong, type QuestionnaireDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import { buildSubmission, type CardAction, checkFileCount } from '@/chat/activity/data/questions/submission';
import { finishDictations } from '@/chat/composer/dictation/data/dictation';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';

/** Resolves when the answers are accepted. Otherwise throws an error for the user, or a cancellation. */
export type OnAnswer = (
  answers: QuestionnaireAnswers,
  files: { attachments: MessageAttachment[] },
) => void | Promise<void>;

type AnsweredCard = {
  chatId: string | null;
  /**
   * A function rather than a value, because the draft can change during the awaits below. Each
   * step reads the latest one.
   */
  draft: () => QuestionnaireDraft;
  /** Returns the questions that apply, given the answers so far. */
  applicable: () => HarnessQuestion[];
  editAnswer: (question: HarnessQuestion) => void;
};

export type Submission = {
  onAnswer: OnAnswer;
  /** The composer's text is sent as a note. */
  composer: ChatDraftStore;
  /** The composer's files. */
  files: FileToUpload[];
  action?: CardAction;
};

/** Returns false if a part of a dictation is missing: the user is asked about that first. */
export async function submitAnswers(
  { chatId, draft, applicable, editAnswer }: AnsweredCard,
  { onAnswer, composer, files, action }: Submission,
) {
  // A dismissal passes on no questions, an empty note and none of the composer's files. The
  // composer's text isn't touched.
  if (action === DISMISS_ACTION) {
    const { answers, attachments } = buildSubmission([], draft(), '', action);
    await onAnswer(answers, { attachments });
    return true;
  }

  // This has to come before `applicable()` and `draft()` are read, or the checks could miss the
  // last dictated words.
  const lacksDictatedWords = (await finishDictations()) === false;
  if (lacksDictatedWords) return false;
  const questions = applicable();
  const unfinished = questions.find((question) => hasUnfinishedQuestionnaireOther([question], draft()));
  if (unfinished) {
    editAnswer(unfinished);
    throw new Error(currentIosUiText(turnTexts, 'Complete your other answer before continuing.'));
  }
  const tooLong = questions.find((question) => isAnswerTooLong(question, draft()));
  if (tooLong) {
    editAnswer(tooLong);
    throw new Error(currentIosUiText(turnTexts, 'Please shorten your answer before continuing.'));
  }
  checkFileCount(questions, draft(), files.length);

  const note = composer.beginSending();
  try {
    // The upload is inside the `try`, so that a failed upload gives the note back to the field
    // just as a refused answer does.
    const uploaded = files.length > 0 ? await uploadAttachments(files, chatId ?? undefined) : [];
    const { answers, attachments } = buildSubmission(questions, draft(), note.text, action, uploaded);
    await onAnswer(answers, { attachments });
  } catch (error) {
    note.returnToField();
    throw error;
  }
  note.removeFromField();
  return true;
}
