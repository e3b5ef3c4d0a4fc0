/*
 * Checks which answers leave a question card: inapplicable and blank ones are dropped, typed ones
 * replace their option, and the note has a length limit.
 */
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import { mergeComposerAnswer, resolveInteractionDraft } from './questionnaireAnswers';

const questions = normalizeHarnessQuestions([
  { id: 'go', question: 'Go?', kind: 'single_select' },
  { id: 'when', question: 'When?', kind: 'multi_select', showWhen: { questionId: 'go', options: ['Yes'] } },
  { id: 'why', question: 'Why?', showWhen: { questionId: 'when', options: ['Later'] } },
]);

// In the first row "No" rules out `when`, which in turn rules out `why`, although "Later" would
// meet its condition.
test.each([
  [{ go: 'No', when: ['Later'], why: 'Rain' }, {}, { go: 'No' }],
  [
    { go: 'Yes', when: ['Later', '__other__'], why: ' Rain ' },
    { when: ' May ' },
    { go: 'Yes', when: ['Later', 'May'], why: 'Rain' },
  ],
  [{ go: '__other__' }, { go: ' ' }, {}],
])('of the answers %j, only those that apply are sent', (answers, other, sent) => {
  expect(resolveInteractionDraft(questions, { answers, other, notes: ' ' })).toEqual(sent);
});

test('the composer’s text joins the note, up to 2,000 characters', () => {
  // 1 + a line break + 1,998 makes exactly 2,000.
  expect(mergeComposerAnswer({ '*': 'x' }, 'y'.repeat(1998))).toEqual({ '*': `x\n${'y'.repeat(1998)}` });
  expect(() => mergeComposerAnswer({ '*': 'x' }, 'y'.repeat(1999))).toThrow('2,000');
});
