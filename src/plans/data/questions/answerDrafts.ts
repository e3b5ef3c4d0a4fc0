import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { shorten } from '@/services/shorten';
import type {
  PlanInterviewAnswer,
  PlanInterviewPayload,
  PlanInterviewQuestion,
} from '@/turns/data/marks/planQuestions';

export const MAX_ANSWER_LENGTH = 1000;
export const PLAN_INTERVIEW_MAX_ANSWER_FILES = 4;
export const PLAN_INTERVIEW_MAX_TOTAL_FILES = 10;

/** The user's answer to one question. `selected` is in the order of choice. */
export type AnswerDraft = {
  selected: string[];
  text: string;
  files: MessageAttachment[];
  isUploading?: boolean;
};

/** By the ids of the questions. */
export type AnswerDrafts = Record<string, AnswerDraft | undefined>;

export type QuestionListResult = { answers: PlanInterviewAnswer[]; skipAll: boolean };

export const EMPTY_DRAFT: AnswerDraft = { selected: [], text: '', files: [] };

export const draftToText = ({ kind }: PlanInterviewQuestion, { selected, text }: AnswerDraft) =>
  [...selected, text.trim()]
    .filter(Boolean)
    .join(kind === 'multi_select' ? '; ' : ' — ')
    .trim();

/** The selected options count too. */
export const isTooLong = (...answer: Parameters<typeof draftToText>) =>
  draftToText(...answer).length > MAX_ANSWER_LENGTH;

export function toggleOption({ kind }: PlanInterviewQuestion, selected: string[], option: string) {
  if (selected.includes(option)) return selected.filter((other) => other !== option);
  return kind === 'multi_select' ? [...selected, option] : [option];
}

/** A question without any input counts as skipped. */
export function collectAnswers(questions: PlanInterviewQuestion[], drafts: AnswerDrafts): QuestionListResult {
  const answers = questions.map((question): PlanInterviewAnswer => {
    const { id } = question;
    const draft = drafts[id] ?? EMPTY_DRAFT;
    const answer = draftToText(question, draft).slice(0, MAX_ANSWER_LENGTH);
    if (draft.files.length > 0) return { id, answer, files: draft.files };
    return answer ? { id, answer } : { id, answer, skipped: true };
  });
  return { answers, skipAll: answers.every(({ skipped }) => skipped) };
}

/** Answers can't be sent during an upload, because the plan would lack the file. */
export const isUploading = (drafts: AnswerDrafts) =>
  Object.values(drafts).some((draft) => draft?.isUploading);

export function roomForFiles(drafts: AnswerDrafts, id: string) {
  const filesOfAll = Object.values(drafts).reduce((sum, draft) => sum + (draft?.files.length ?? 0), 0);
  const filesOfAnswer = drafts[id]?.files.length ?? 0;
  return Math.max(
    0,
    Math.min(PLAN_INTERVIEW_MAX_ANSWER_FILES - filesOfAnswer, PLAN_INTERVIEW_MAX_TOTAL_FILES - filesOfAll),
  );
}

export function prettyBytes(bytes = 0) {
  if (bytes <= 0) return '';
  if (bytes < 1024) return `${bytes} B`;
  return bytes < 1024 ** 2 ? `${Math.round(bytes / 1024)} KB` : `${(bytes / 1024 ** 2).toFixed(1)} MB`;
}

/** The planner only gets `summary` and the files, as the user's next message. */
export type PlanInterviewSubmission = QuestionListResult & { summary: string };

const SKIP_SUMMARY = 'Skip the questions — go with your best guesses.';

/** Writes a line for each question, such as "- Where: By the sea". */
export function summarizeInterview(
  questions: PlanInterviewQuestion[],
  { answers, skipAll }: QuestionListResult,
): PlanInterviewSubmission {
  const lines = questions.flatMap(({ id, question }) => {
    const userAnswer = answers.find((answer) => answer.id === id);
    if (!userAnswer || userAnswer.skipped) return [];
    const names = userAnswer.files?.map(({ name }) => name).join(', ');
    const answerText = [userAnswer.answer.trim(), names && `(attached: ${names})`].filter(Boolean).join(' ');
    return answerText ? [`- ${truncateQuestion(question)}: ${answerText}`] : [];
  });
  const isSkip = skipAll || lines.length === 0;
  return { answers, skipAll: isSkip, summary: isSkip ? SKIP_SUMMARY : lines.join('\n') };
}

function truncateQuestion(question: string) {
  const bare = question.trim().replace(/\?+$/, '');
  // Keeps 77 characters of a question that has more than 80.
  return shorten(bare, 80, '…', 77);
}

/** Adds the answers if one of the user's messages is the summary that `summarizeInterview` wrote. */
export function withSentAnswers(interview: PlanInterviewPayload, messages: string[]): PlanInterviewPayload {
  if (interview.status !== 'pending') return interview;
  for (const message of messages) {
    if (message === SKIP_SUMMARY) return { ...interview, status: 'skipped' };
    const answers = readSummary(interview.questions, message);
    if (answers.length > 0) return { ...interview, answers, status: 'answered' };
  }
  return interview;
}

/** An answer can have several lines, so it ends where the next question's line begins. */
function readSummary(questions: PlanInterviewQuestion[], message: string): PlanInterviewAnswer[] {
  const text = `\n${message}`;
  const lines = questions.flatMap(({ id, question }) => {
    const start = `\n- ${truncateQuestion(question)}: `;
    const at = text.indexOf(start);
    return at < 0 ? [] : { id, at, end: at + start.length };
  });
  if (lines[0]?.at !== 0) return [];
  return lines.map(({ id, end }, index) => ({ id, answer: text.slice(end, lines[index + 1]?.at) }));
}
