/*
 * Converts questions of unknown shape into typed ones, dropping what can't be used instead of
 * failing. Entries without a question text are filtered out first, and each remaining one is then
 * read field by field. Small readers handle the nested objects and return undefined if there is no
 * object to read. A missing or unknown value thus costs only its own field, or is replaced by a
 * default.
 */
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asFlag, asOneOf, asRecord, asRecords, asText, asTexts, isRecord } from '@/services/parse';
import type { HarnessQuestion, HarnessQuestionKind, QuestionnairePresentation } from './turnTypes';

const KINDS: readonly HarnessQuestionKind[] = [
  'single_select',
  'multi_select',
  'text',
  'number',
  'date',
  'file',
  'asset',
];

/** A run's questions have this form in a turn's stream, a tool's input and a stored message. */
export function normalizeHarnessQuestions(value: unknown): HarnessQuestion[] {
  // Filtering comes before numbering, so the fallback ids have no gaps. A value that isn't a list
  // gives no questions.
  const questions = asRecords(value, (question) => question).filter(({ question }) => asText(question));
  return questions.map((source, index) => readQuestion(source, `q_${index + 1}`));
}

function readQuestion(source: Record<string, unknown>, fallbackId: string): HarnessQuestion {
  // Both spellings are accepted, and the first one that holds a string wins. With only
  // `default_assumption: ""`, the result is "", not the standard sentence.
  const assumptions = [source.defaultAssumption, source.default_assumption];
  return {
    id: asText(source.id)?.trim() ?? fallbackId,
    question: asText(source.question)?.trim() ?? '',
    kind: asOneOf(KINDS, source.kind) ?? 'text',
    // An empty text is kept: it means that the service assumes nothing.
    defaultAssumption: assumptions.find(isText) ?? currentIosUiText(chatTexts, "I'll choose"),
    options: filledTexts(source.options),
    why: optionalText(source.why),
    accept: optionalText(source.accept),
    multiple: asFlag(source.multiple),
    remembered: optionalText(source.remembered) ?? filledTexts(source.remembered),
    recommended: optionalText(source.recommended),
    advanced: asFlag(source.advanced),
    setting: readSetting(source.setting),
    optionDescriptions: readFields(source.optionDescriptions, asText),
    optionSwatches: readFields(source.optionSwatches, filledTexts),
    showWhen: readCondition(source.showWhen),
    quiz: readQuiz(source.quiz),
    presentation: readPresentation(source.presentation),
  };
}

/**
 * Also accepts an empty string, which is what lets an empty assumption win over the standard
 * sentence.
 */
const isText = (value: unknown) => typeof value === 'string';

const optionalText = (value: unknown) => asText(value) ?? undefined;

/**
 * Returns undefined instead of an empty list, so a field is either missing or has at least one
 * text. For example, `["A4", " ", 7]` gives `["A4"]`, and `[" "]` gives undefined.
 */
function filledTexts(value: unknown) {
  const texts = asTexts(value);
  return texts.length > 0 ? texts : undefined;
}

/** Leaves out the fields for which `read` returns nothing. */
function readFields<Value>(value: unknown, read: (member: unknown) => Value | null | undefined) {
  // Without an object the result is undefined, but an object whose fields are all left out gives
  // an empty one.
  if (!isRecord(value)) return undefined;
  const members = Object.entries(value).flatMap(([name, member]): [string, Value][] => {
    const result = read(member);
    // The loose comparison covers both null and undefined. The pair is wrapped in a second list
    // because flatMap removes one level.
    return result == null ? [] : [[name, result]];
  });
  return Object.fromEntries(members);
}

function readSetting(value: unknown): HarnessQuestion['setting'] {
  const { key, values } = asRecord(value);
  const name = asText(key);
  // Without a key there is no setting at all. With one, `values` is always an object, so `{A4:
  // "2k", A3: null}` becomes `{A4: "2k"}` and a missing one becomes `{}`.
  return name ? { key: name, values: readFields(values, asText) ?? {} } : undefined;
}

function readCondition(value: unknown): HarnessQuestion['showWhen'] {
  if (!isRecord(value)) return undefined;
  // Any object gives a condition. A missing question id becomes "", and the options stay a list
  // even when it is empty.
  return { questionId: asText(value.questionId) ?? '', options: asTexts(value.options) };
}

/**
 * An object without usable texts still gives a quiz, whose fields are all undefined.
 */
function readQuiz(value: unknown): HarnessQuestion['quiz'] {
  if (!isRecord(value)) return undefined;
  const { correctOption, hint, explanation } = value;
  return {
    correctOption: optionalText(correctOption),
    hint: optionalText(hint),
    explanation: optionalText(explanation),
  };
}

/**
 * An unknown mode, such as "riddle", becomes undefined while the title and the other texts are
 * kept.
 */
function readPresentation(value: unknown): QuestionnairePresentation | undefined {
  if (!isRecord(value)) return undefined;
  return {
    mode: asOneOf(['quiz', 'next_steps', 'settings'] as const, value.mode) ?? undefined,
    quizMode: asOneOf(['test', 'practice'] as const, value.quizMode) ?? undefined,
    title: optionalText(value.title),
    description: optionalText(value.description),
    submitLabel: optionalText(value.submitLabel),
  };
}
