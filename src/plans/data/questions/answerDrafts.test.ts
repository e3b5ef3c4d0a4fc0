/*
 * Checks how drafts of interview answers become the message that is sent, and how that message is
 * read back into answers. The first two tables cover these opposite directions with the same two
 * questions, whose ids are their texts. The last test covers the limits for attached files.
 */
import type { PlanInterviewQuestion } from '@/turns/data/marks/planQuestions';
import {
  type AnswerDraft,
  collectAnswers,
  EMPTY_DRAFT,
  roomForFiles,
  summarizeInterview,
  withSentAnswers,
} from './answerDrafts';

const file = {
  type: 'file',
  url: 'https://files.example/1',
  name: 'map.pdf',
  mimeType: 'application/pdf',
} as const;

const questionsOf = (kind: PlanInterviewQuestion['kind']) =>
  ['Where??', 'When?'].map((question) => ({
    id: question,
    question,
    kind,
    allow_custom: true,
    default_assumption: '',
  }));

// "Where??" loses both question marks. Options keep the order of choice, so B comes before A, and
// blank text alone counts as skipped.
test.each<[PlanInterviewQuestion['kind'], Partial<AnswerDraft>, string]>([
  ['single_select', { selected: ['Lunna'], text: ' by boat ' }, '- Where: Lunna — by boat'],
  ['multi_select', { selected: ['B', 'A'], text: 'C' }, '- Where: B; A; C'],
  ['text', { files: [file] }, '- Where: (attached: map.pdf)'],
  ['text', { text: '  ' }, 'Skip the questions — go with your best guesses.'],
])('the summary of a %s answer %j', (kind, draft, summary) => {
  const questions = questionsOf(kind);
  // "When?" has no draft, so it is skipped and gets no line.
  const result = collectAnswers(questions, { 'Where??': { ...EMPTY_DRAFT, ...draft } });
  expect(summarizeInterview(questions, result)).toMatchObject({
    summary,
    skipAll: summary.startsWith('Skip'),
  });
});

test.each<[string[], { answers?: (string | undefined)[]; status?: string }]>([
  [['And where from?', '- Where: Lunna\nor Vidlin\n- When: May'], { answers: ['Lunna\nor Vidlin', 'May'] }],
  [['- When: (attached: map.pdf)'], { answers: [undefined, '(attached: map.pdf)'] }],
  [['Skip the questions — go with your best guesses.'], { status: 'skipped' }],
  [['I asked:\n- Where: Lunna'], { status: 'pending' }],
])('an interview shows the answers that were sent as %j', (messages, { answers, status = 'answered' }) => {
  const questions = questionsOf('text');
  const interview = withSentAnswers({ goal: 'Sail', questions, status: 'pending' }, messages);
  expect(interview.status).toBe(status);
  if (answers)
    expect(questions.map(({ id }) => interview.answers?.find((one) => one.id === id)?.answer)).toEqual(
      answers,
    );
});

test('the files of all answers share one limit', () => {
  const having = (count: number) => ({ ...EMPTY_DRAFT, files: Array(count).fill(file) });
  const drafts = { a: having(4), b: having(4), c: having(1) };
  // Nine of ten files are taken: "a" is at its own limit of four, while "c" and the draftless "d"
  // share the last place.
  expect(['a', 'c', 'd'].map((id) => roomForFiles(drafts, id))).toEqual([0, 1, 1]);
});
