import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { shorten } from '@/services/shorten';
import type { PlanInterviewAnswer, PlanInterviewQuestion } from '@/turns/data/marks/planQuestions';

export const MAX_ANSWER_LENGTH = 1000;
export const PLAN_INTERVIEW_MAX_ANSWER_FILES = 4;
export const PLAN_INTERVIEW_MAX_TOTAL_FILES = 10;

/** What the user has entered for one question. The options stand in the order in which they were chosen. */
export type AnswerDraft = {
  selected: string[];
  text: string;
  files: MessageAttachment[];
  /** A file is on its way, and the answers wait for it. */
  isUploading?: boolean;
};

/** By the id of their question. */
export type AnswerDrafts = Record<string, AnswerDraft | undefined>;

export type QuestionListResult = { answers: PlanInterviewAnswer[]; skipAll: boolean };

export const EMPTY_DRAFT: AnswerDraft = { selected: [], text: '', files: [] };

export const draftToText = ({ kind }: PlanInterviewQuestion, { selected, text }: AnswerDraft) =>
  [...selected, text.trim()]
    .filter(Boolean)
    .join(kind === 'multi_select' ? '; ' : ' — ')
    .trim();

/** The chosen options count too. */
export const isTooLong = (...of: Parameters<typeof draftToText>) =>
  draftToText(...of).length > MAX_ANSWER_LENGTH;

export function toggleOption({ kind }: PlanInterviewQuestion, selected: string[], option: string) {
  if (selected.includes(option)) return selected.filter((other) => other !== option);
  return kind === 'multi_select' ? [...selected, option] : [option];
}

/** One answer for each question; what was left empty counts as skipped. */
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

/** The plan would be made without it. */
export const isUploading = (drafts: AnswerDrafts) =>
  Object.values(drafts).some((draft) => draft?.isUploading);

/** How many more files the answer to this question takes. */
export function roomForFiles(drafts: AnswerDrafts, id: string) {
  const total = Object.values(drafts).reduce((sum, draft) => sum + (draft?.files.length ?? 0), 0);
  const own = drafts[id]?.files.length ?? 0;
  return Math.max(0, Math.min(PLAN_INTERVIEW_MAX_ANSWER_FILES - own, PLAN_INTERVIEW_MAX_TOTAL_FILES - total));
}

export function prettyBytes(bytes = 0) {
  if (bytes <= 0) return '';
  if (bytes < 1024) return `${bytes} B`;
  return bytes < 1024 ** 2 ? `${Math.round(bytes / 1024)} KB` : `${(bytes / 1024 ** 2).toFixed(1)} MB`;
}

/** `summary` goes out as the user's next message: the planner learns of the answers in no other way. */
export type PlanInterviewSubmission = QuestionListResult & { summary: string };

const SKIP_SUMMARY = 'Skip the questions — go with your best guesses.';

export function summarizeInterview(
  questions: PlanInterviewQuestion[],
  { answers, skipAll }: QuestionListResult,
): PlanInterviewSubmission {
  const lines = questions.flatMap(({ id, question }) => {
    const given = answers.find((answer) => answer.id === id);
    if (!given || given.skipped) return [];
    const names = given.files?.map(({ name }) => name).join(', ');
    const said = [given.answer.trim(), names && `(attached: ${names})`].filter(Boolean).join(' ');
    return said ? [`- ${truncateQuestion(question)}: ${said}`] : [];
  });
  const isSkip = skipAll || lines.length === 0;
  return { answers, skipAll: isSkip, summary: isSkip ? SKIP_SUMMARY : lines.join('\n') };
}

function truncateQuestion(question: string) {
  const bare = question.trim().replace(/\?+$/, '');
  return shorten(bare, 80, '…', 77);
}
