/*
 * Turns loosely typed JSON into the questions that a plan or one of its steps asks the user. Both
 * coerce functions leave the shared fields to readQuestions, which fills in defaults and drops
 * unusable entries, and add their own fields to its result. They return null rather than a partial
 * object if the goal or key is missing, or if no question is left. An interview can also travel
 * inside a reply's text: one function writes it as a marker, and another finds and reads it.
 */
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { readFirstPayload } from './markerPayload';

/**
 * Must include the ":", because the payload is read from the position right after this text.
 */
export const PLAN_INTERVIEW_MARKER = '[PLAN_INTERVIEW:';

/** After this time, a step continues with the default answers, unless the countdown was stopped. */
export const PLAN_STEP_CLARIFY_AUTO_PROCEED_MS = 90_000;

/**
 * A kind that isn't in this list is read as "text".
 */
const PLAN_INTERVIEW_QUESTION_KINDS = ['single_select', 'multi_select', 'text'] as const;

export type PlanInterviewQuestion = {
  id: string;
  question: string;
  why?: string;
  kind: (typeof PLAN_INTERVIEW_QUESTION_KINDS)[number];
  /**
   * Undefined if no list was sent. A list without usable texts stays an empty list.
   */
  options?: string[];
  allow_custom: boolean;
  default_assumption: string;
};

export type PlanInterviewAnswer = {
  id: string;
  answer: string;
  skipped?: boolean;
  files?: MessageAttachment[];
};

export type PlanQuestions = {
  questions: PlanInterviewQuestion[];
  /**
   * Undefined if no list was sent, while an empty list means that none of the sent entries had an
   * id.
   */
  answers?: PlanInterviewAnswer[];
  status: 'pending' | 'answered' | 'skipped';
};

/** The questions that the planner asks before it drafts a plan. */
export type PlanInterviewPayload = PlanQuestions & {
  goal: string;
  contextRoutingMode?: 'auto' | 'always' | 'never';
  coverage_note?: string;
};

/** A step's questions while it runs ("clarify"), or after it has failed. */
export type PlanStepClarification = PlanQuestions & {
  key: string;
  kind: 'clarify' | 'failure';
  error?: string;
  reason?: string;
  /** Whether the run continued with the default answers, as the user gave none in time. */
  autoResolved: boolean;
};

/**
 * asText reports a missing text as null, but the optional fields here use undefined.
 */
const optionalText = (value: unknown) => asText(value) ?? undefined;

/**
 * For example, `{id: "a", question: "Size?", kind: "x"}` becomes a "text" question with no custom
 * answer allowed and "" as its default assumption.
 */
function readQuestions(sent: Record<string, unknown>): PlanQuestions | null {
  const questions = asRecords(sent.questions, (question) => ({
    id: asText(question.id) ?? '',
    question: asText(question.question) ?? '',
    why: optionalText(question.why),
    kind: asOneOf(PLAN_INTERVIEW_QUESTION_KINDS, question.kind) ?? 'text',
    options: Array.isArray(question.options) ? asTexts(question.options) : undefined,
    allow_custom: question.allow_custom === true,
    default_assumption: asText(question.default_assumption) ?? '',
  })).filter(({ id, question }) => id && question);
  // Entries without an id or a question are already gone here, so a list of only such entries
  // counts as no questions.
  if (questions.length === 0) return null;

  // An answer needs an id to belong to a question. One without a text is kept, with "" as its
  // answer.
  const answers = asRecords(sent.answers, ({ id, answer, skipped }) => ({
    id: asText(id) ?? '',
    answer: asText(answer) ?? '',
    skipped: skipped === true,
  })).filter(({ id }) => id);
  return {
    questions,
    answers: Array.isArray(sent.answers) ? answers : undefined,
    status: asOneOf(['answered', 'skipped'] as const, sent.status) ?? 'pending',
  };
}

export function coercePlanInterviewPayload(value: unknown): PlanInterviewPayload | null {
  const sent = asRecord(value);
  const goal = asText(sent.goal);
  const questions = readQuestions(sent);
  // An interview needs a goal and at least one usable question.
  if (!goal || !questions) return null;
  return {
    goal,
    contextRoutingMode: asOneOf(['auto', 'always', 'never'] as const, sent.contextRoutingMode) ?? undefined,
    coverage_note: optionalText(sent.coverage_note),
    ...questions,
  };
}

/**
 * Any kind other than "failure" is read as "clarify", and autoResolved is true only if exactly
 * `true` was sent.
 */
export function coercePlanStepClarifyPayload(value: unknown): PlanStepClarification | null {
  const sent = asRecord(value);
  const key = asText(sent.key);
  const questions = readQuestions(sent);
  if (!key || !questions) return null;
  return {
    key,
    kind: sent.kind === 'failure' ? 'failure' : 'clarify',
    error: optionalText(sent.error),
    reason: optionalText(sent.reason),
    autoResolved: sent.autoResolved === true,
    ...questions,
  };
}

/** Returns null if the text contains no interview, or while its marker is still arriving. */
export const extractPlanInterviewFromContent = (text: string) =>
  coercePlanInterviewPayload(readFirstPayload(text, PLAN_INTERVIEW_MARKER)?.value);

/**
 * Brackets within the texts need no escaping: the reader skips JSON strings, so a goal such as
 * "Fix a]" doesn't end the marker early.
 */
export const buildPlanInterviewMarker = (payload: PlanInterviewPayload) =>
  `${PLAN_INTERVIEW_MARKER}${JSON.stringify(payload)}]`;
