/*
 * Checks how loosely typed questions become the form that the card uses: one question with nearly
 * every kind of field, then a list with unusable entries.
 */
import { normalizeHarnessQuestions } from './normalizeHarnessQuestions';

/**
 * The values a question gets when nothing else is sent. `toEqual` ignores undefined fields, so the
 * other optional ones needn't be listed.
 */
const plain = { kind: 'text', defaultAssumption: "I'll choose", multiple: false, advanced: false };

test('a question keeps the fields that the card can use', () => {
  const source = {
    id: ' size ',
    question: ' How large? ',
    kind: 'single_select',
    default_assumption: '',
    options: ['A4', ' ', 7, ' A3'],
    recommended: 'A4',
    remembered: ['A3'],
    optionSwatches: { A4: ['#ffffff'], A3: 'white' },
    setting: { key: 'size', values: { A4: '2k', A3: null } },
    showWhen: { questionId: 'print', options: ['Yes'] },
    presentation: { mode: 'riddle', title: 'Paper' },
  };
  // Only the unusable parts are missing: the blank and the number among the options, the swatch
  // that isn't a list, the null setting value and the unknown mode. The id and question are
  // trimmed, but the option " A3" keeps its space.
  expect(normalizeHarnessQuestions([source])).toEqual([
    {
      ...plain,
      id: 'size',
      question: 'How large?',
      kind: 'single_select',
      defaultAssumption: '',
      options: ['A4', ' A3'],
      recommended: 'A4',
      remembered: ['A3'],
      optionSwatches: { A4: ['#ffffff'] },
      setting: { key: 'size', values: { A4: '2k' } },
      showWhen: { questionId: 'print', options: ['Yes'] },
      presentation: { title: 'Paper' },
    },
  ]);
});

test('entries without a question are left out, and not counted in the ids', () => {
  const list = [
    { question: 'One?', kind: 'riddle' },
    null,
    { question: ' ' },
    { question: 'Two?', options: [] },
  ];
  // "Two?" is the fourth entry but gets "q_2", as the ids are numbered after the filtering.
  expect(normalizeHarnessQuestions(list)).toEqual([
    { ...plain, id: 'q_1', question: 'One?' },
    { ...plain, id: 'q_2', question: 'Two?' },
  ]);
  expect(normalizeHarnessQuestions('One?')).toEqual([]);
});
