import { type MessageAttachment, readMessageAttachments } from '@/attachments/data/messageAttachment';
import { asFlag, asRecord, asText, asTexts, isRecord } from '@/services/parse';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import { OTHER_ANSWER } from '../questionnaireAnswers';

/** What the user has done on a question card. The device stores it until the answers are accepted. */
export type QuestionnaireDraft = {
  answers: QuestionnaireAnswers;
  /** Answers that were typed in place of an option, by question id. */
  other: Record<string, string>;
  notes: string;
  files: Record<string, MessageAttachment[]>;
  /** The ids of the questions that the user has answered, except with files. The app has filled in the other answers. */
  manual: string[];

  /** The current step: the id of any of its questions. */
  stepId?: string;
  reviewing?: boolean;
  /** Whether the user is changing one answer. The review comes next. */
  editing?: boolean;

  /** For a quiz: the index of the current question. */
  index: number;
  /** The ids of the questions whose correct answer was shown. */
  checked: string[];
  /** Whether the score is shown. */
  results?: boolean;
  /** The ids of the questions that the user is practising again. */
  retryIds: string[];
};

export const ANSWER_MAX_CHARS = 1500;
const OWN_OPTION_MAX_CHARS = 500;

/** Returns the typed text of an answer, and how long it may be. */
export function typedAnswer(
  { id, kind }: HarnessQuestion,
  { answers, other }: Pick<QuestionnaireDraft, 'answers' | 'other'>,
) {
  const limit = kind === 'multi_select' ? OWN_OPTION_MAX_CHARS : ANSWER_MAX_CHARS;
  const answer = answers[id];
  if ([answer].flat().includes(OTHER_ANSWER)) return { text: other[id] ?? '', limit };
  const isTyped = kind === 'text' || kind === 'number' || kind === 'date';
  return { text: isTyped && typeof answer === 'string' ? answer : '', limit };
}

export const isAnswerTooLong = (...args: Parameters<typeof typedAnswer>) => {
  const { text, limit } = typedAnswer(...args);
  return text.trim().length > limit;
};

export const newDraft = (questions: HarnessQuestion[]): QuestionnaireDraft => ({
  answers: initialQuestionnaireAnswers(questions),
  other: {},
  notes: '',
  files: {},
  manual: [],
  index: 0,
  checked: [],
  retryIds: [],
});

export const takesFiles = ({ kind }: HarnessQuestion) => kind === 'file' || kind === 'asset';

export function initialQuestionnaireAnswers(questions: HarnessQuestion[]): QuestionnaireAnswers {
  const presentation = questions[0]?.presentation;
  const isQuizOrNextSteps = presentation && presentation.mode !== 'settings';
  if (isQuizOrNextSteps) return {};
  return collectAnswers(questions, (question) =>
    takesFiles(question) ? undefined : (rememberedAnswer(question) ?? recommendedAnswer(question)),
  );
}

export const collectAnswers = (
  questions: HarnessQuestion[],
  find: (question: HarnessQuestion) => string | string[] | undefined,
): QuestionnaireAnswers =>
  Object.fromEntries(
    questions.flatMap((question) => {
      const answer = find(question);
      return answer === undefined ? [] : [[question.id, answer]];
    }),
  );

export function recommendedAnswer({ kind, recommended, options }: HarnessQuestion) {
  if (!recommended || !options?.includes(recommended)) return undefined;
  return kind === 'multi_select' ? [recommended] : recommended;
}

function rememberedAnswer({ kind, remembered = [], options = [] }: HarnessQuestion) {
  const items = [remembered].flat();
  if (kind === 'multi_select') {
    const offered = items.filter((item) => options.includes(item));
    return offered.length > 0 ? offered : undefined;
  }
  const text = items.join(', ');
  const fits = kind === 'single_select' ? options.includes(text) : text.trim() !== '';
  return fits ? text.slice(0, ANSWER_MAX_CHARS) : undefined;
}

/** A part of the draft's key: the questions as JSON with sorted keys. */
export const interactionQuestionSignature = (questions: HarnessQuestion[]) =>
  JSON.stringify(questions, (_key, value) =>
    isRecord(value) ? Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1))) : value,
  );

const mapValues = <Value>(record: unknown, read: (value: unknown) => Value) =>
  Object.fromEntries(Object.entries(asRecord(record)).map(([id, value]) => [id, read(value)]));

export function readStoredDraft(value: unknown): QuestionnaireDraft | undefined {
  const stored = asRecord(value);
  const { answers, index, manual } = stored;
  if (!isRecord(answers) || typeof index !== 'number' || !Number.isInteger(index)) return undefined;
  return {
    answers: mapValues(answers, (answer) =>
      Array.isArray(answer) ? asTexts(answer) : (asText(answer) ?? ''),
    ),
    other: mapValues(stored.other, (text) => asText(text) ?? ''),
    notes: asText(stored.notes) ?? '',
    files: mapValues(stored.files, readMessageAttachments),
    // Without this list, all answers count as the user's.
    manual: Array.isArray(manual) ? asTexts(manual) : Object.keys(answers),
    stepId: asText(stored.stepId) ?? undefined,
    reviewing: asFlag(stored.reviewing),
    editing: asFlag(stored.editing),
    index,
    checked: asTexts(stored.checked),
    results: asFlag(stored.results),
    retryIds: asTexts(stored.retryIds),
  };
}
