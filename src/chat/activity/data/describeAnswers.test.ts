/*
 * Checks which sent answers are shown as the user's own, and in what form. Pairs are joined into
 * strings, so the note, which has no question, begins with "null".
 */
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import { describeAnswers } from './describeAnswers';

const questions = normalizeHarnessQuestions([
  { id: 'boat', question: 'Which boat?' },
  { id: 'food', question: 'What food?' },
  { id: 'crew', question: 'How many?' },
]);

// In the first case `crew` has no answer and is left out. In the second, `boat` has one but isn't
// in the manual list.
test.each([
  [
    { boat: 'Tern', food: ['Buns', 'Tea'], '*': 'No shanties' },
    ['Which boat? Tern', 'What food? Buns, Tea', 'null No shanties'],
  ],
  // The user has left the other questions to the assistant.
  [
    { boat: 'Tern', crew: '5', __interaction_action: 'delegate', __interaction_manual: ['crew'] },
    ['How many? 5'],
  ],
  [{ __interaction_action: 'dismiss' }, []],
])('the answers %j are described', (sent, said) => {
  expect(describeAnswers(questions, sent).map(({ question, answer }) => `${question} ${answer}`)).toEqual(
    said,
  );
});
