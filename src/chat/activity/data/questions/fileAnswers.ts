/*
 * Decides which files a question card takes and how their sizes read. Picked files are first cut
 * to the room that is left and checked by type; once uploaded, they are merged with those the
 * question keeps. Both steps get that room from `findCapacity`, so they apply the same limits.
 */
import { distinctFiles, type MessageAttachment } from '@/attachments/data/messageAttachment';
import type { FileToUpload } from '@/attachments/data/uploadAttachment';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { applicableQuestions } from '../questionnaireAnswers';
import { cardFailure, cardText } from './cardFailure';
import type { QuestionnaireDraft } from './questionnaireDraft';

const MAX_FILE_ANSWERS = 5;
export const MAX_QUESTIONNAIRE_ATTACHMENTS = 10;

export const fileLimit = ({ multiple }: HarnessQuestion) => (multiple ? MAX_FILE_ANSWERS : 1);

/**
 * Without `accept`, or with a value other than these two, both types pass.
 */
export function accepts({ accept }: HarnessQuestion, { type }: MessageAttachment) {
  if (accept === 'image') return type === 'image';
  const acceptsAnyFile = accept !== 'document';
  return acceptsAnyFile || type === 'file';
}

/**
 * Returns the files that stay when the user adds some, and the question's limit. All questions together can have ten
 * files.
 */
function findCapacity(
  questions: HarnessQuestion[],
  question: HarnessQuestion,
  { answers, files }: QuestionnaireDraft,
) {
  // Files of questions that don't apply at present take up no room.
  const filesOfOthers = applicableQuestions(questions, answers).flatMap(({ id }) =>
    id === question.id ? [] : (files[id] ?? []),
  );
  // A question for one file keeps none, so a new file replaces the old. With `multiple` and 7
  // files elsewhere, the limit is min(5, 10 - 7) = 3.
  return {
    keptFiles: question.multiple ? (files[question.id] ?? []) : [],
    limit: Math.max(0, Math.min(fileLimit(question), MAX_QUESTIONNAIRE_ATTACHMENTS - filesOfOthers.length)),
  };
}

/**
 * Returns as many of the picked files as the question has room for. Throws if it has none, or if it asks for documents
 * and gets an image.
 */
export function acceptPickedFiles(
  questions: HarnessQuestion[],
  question: HarnessQuestion,
  draft: QuestionnaireDraft,
  { picked, arePhotos }: { picked: FileToUpload[]; arePhotos: boolean },
): FileToUpload[] {
  const { keptFiles, limit } = findCapacity(questions, question, draft);
  if (keptFiles.length >= limit) throw cardFailure('Remove a file before adding another.');

  const accepted = picked.slice(0, limit - keptFiles.length).map((file) => ({
    ...file,
    name: file.name ?? 'image.jpg',
    mimeType: file.mimeType ?? (arePhotos ? 'image/jpeg' : 'application/octet-stream'),
  }));
  // Looks only at the files that fit, so an image beyond the limit doesn't cause an error.
  const hasImage = arePhotos || accepted.some(({ mimeType }) => mimeType.startsWith('image/'));
  if (question.accept === 'document' && hasImage) throw cardFailure('Choose a file of the requested type.');
  return accepted;
}

export function addFiles(
  questions: HarnessQuestion[],
  question: HarnessQuestion,
  draft: QuestionnaireDraft,
  uploaded: MessageAttachment[],
) {
  const { keptFiles, limit } = findCapacity(questions, question, draft);
  const fitting = [...keptFiles, ...uploaded]
    .filter((file) => accepts(question, file))
    .map((file) => ({ ...file, name: file.name || cardText('Attachment') }));
  // Kept files come first, so the newest are cut.
  return distinctFiles(fitting).slice(0, limit);
}

const MEGABYTE = 1024 * 1024;

/**
 * Sizes below one megabyte are whole kilobytes, at least 1: 1,536 bytes give "2 KB".
 */
export function formatAnsweredFileSize(bytes?: number) {
  if (bytes === undefined) return '';
  return bytes < MEGABYTE
    ? `${Math.max(1, Math.round(bytes / 1024))} KB`
    : `${(bytes / MEGABYTE).toFixed(1)} MB`;
}
