import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { FileToUpload } from '@/attachments/data/uploadAttachment';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { DISMISS_ACTION, hasUnfinishedQuestionnaireOther } from '@/chat/activity/data/questionnaireAnswers';
import { isAnswerTooLong, type QuestionnaireDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import { buildSubmission, type CardAction, checkFileCount } from '@/chat/activity/data/questions/submission';
import { lastWords } from '@/chat/composer/dictation/data/dictation';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';

/** Ends when the answers are accepted, and fails with a text to show when they aren't. */
export type OnAnswer = (
  answers: QuestionnaireAnswers,
  files: { attachments: MessageAttachment[] },
) => void | Promise<void>;

type AnsweredCard = {
  chatId: string | null;
  draft: () => QuestionnaireDraft;
  /** The questions that the answers so far leave open to be asked. */
  applicable: () => HarnessQuestion[];
  editAnswer: (question: HarnessQuestion) => void;
};

export type Submission = {
  onAnswer: OnAnswer;
  /** Its text goes along as a note, and is there again if the answers aren't accepted. */
  composer: ChatDraftStore;
  /** Those of the composer. */
  files: FileToUpload[];
  action?: CardAction;
};

/** Sends what the card holds. False when its user has taken that back; fails with a text to show. */
export async function submitAnswers(
  { chatId, draft, applicable, editAnswer }: AnsweredCard,
  { onAnswer, composer, files, action }: Submission,
) {
  if (action === DISMISS_ACTION) {
    const { answers, attachments } = buildSubmission([], draft(), '', action);
    await onAnswer(answers, { attachments });
    return true;
  }

  if ((await lastWords()) === false) return false;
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

  const note = composer.handOver();
  try {
    const uploaded = files.length > 0 ? await uploadAttachments(files, chatId ?? undefined) : [];
    const { answers, attachments } = buildSubmission(questions, draft(), note.text, action, uploaded);
    await onAnswer(answers, { attachments });
  } catch (error) {
    note.giveBack();
    throw error;
  }
  note.depart();
  return true;
}
