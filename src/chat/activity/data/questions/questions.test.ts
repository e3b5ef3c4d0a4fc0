/*
 * Checks a question card from its first draft to what it sends. The tests follow the draft through
 * prefilled answers, storage, the division into steps, the submission and the file limits. `ask`
 * and `files` build the input, with names that double as ids or URLs, so that expected results can
 * be read off directly.
 */
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { getCardLayout } from './cardLayout';
import { acceptPickedFiles, addFiles } from './fileAnswers';
import {
  initialQuestionnaireAnswers,
  interactionQuestionSignature,
  newDraft,
  readStoredDraft,
} from './questionnaireDraft';
import { buildSubmission, checkFileCount } from './submission';

const ask = (id: string, more: Partial<HarnessQuestion> = {}): HarnessQuestion => ({
  id,
  question: id,
  kind: 'single_select',
  options: ['A', 'B'],
  defaultAssumption: '',
  ...more,
});

const files = (count: number, type: MessageAttachment['type'] = 'file', prefix = 'f') =>
  Array.from({ length: count }, (_, index) => ({
    type,
    url: `/${prefix}${index}`,
    name: `${prefix}${index}`,
    mimeType: '',
  }));

// A remembered answer goes before a recommended one, but both must be among the options A and B.
// With several choices, unknown ones are filtered out, and the recommendation steps in only if
// none is left. A quiz starts empty.
test.each<[Partial<HarnessQuestion>, unknown]>([
  [{ recommended: 'A' }, 'A'],
  [{ recommended: 'C', remembered: 'C' }, undefined],
  [{ recommended: 'A', remembered: 'B' }, 'B'],
  [{ kind: 'multi_select', recommended: 'A', remembered: 'C' }, ['A']],
  [{ kind: 'multi_select', remembered: ['C', 'B'] }, ['B']],
  [{ kind: 'text', remembered: ['x', 'y'] }, 'x, y'],
  [{ kind: 'file', remembered: 'x' }, undefined],
  [{ recommended: 'A', presentation: { mode: 'settings' } }, 'A'],
  [{ recommended: 'A', presentation: { mode: 'quiz' } }, undefined],
])('a question with %j starts at %j', (question, answer) => {
  expect(initialQuestionnaireAnswers([ask('q', question)]).q).toEqual(answer);
});

test('the signature depends on the questions, and not on the order of their fields', () => {
  // Taking `id` out lets the two calls place it first and last. Sorting evens that out, whereas
  // the order of the options still counts.
  const { id, ...rest } = ask('q');
  const signature = interactionQuestionSignature([{ id, ...rest }]);
  expect(interactionQuestionSignature([{ ...rest, id }])).toBe(signature);
  expect(interactionQuestionSignature([ask('q', { options: ['B', 'A'] })])).not.toBe(signature);
});

test('only a valid stored draft is restored, and without a list of manual answers all of them count as manual', () => {
  // These lack a record, the answers and a whole-number index, in that order.
  for (const stored of [null, { index: 0 }, { answers: {}, index: 0.5 }])
    expect(readStoredDraft(stored)).toBeUndefined();
  expect(readStoredDraft({ answers: { q: 'A' }, index: 2 })).toMatchObject({
    manual: ['q'],
    index: 2,
    files: {},
  });
});

// The fourth setting opens a new step because the one before is full, and `extra` is missing
// because advanced questions are hidden here.
test('a step has up to three settings, and if the current step disappears, the first one is shown', () => {
  const setting = { setting: { key: 'size', values: {} } };
  const questions = [
    ask('first'),
    ...['s1', 's2', 's3', 's4'].map((id) => ask(id, setting)),
    ask('follows', { showWhen: { questionId: 'first', options: ['A'] } }),
    ask('extra', { advanced: true }),
  ];
  const layOut = (first: string) =>
    getCardLayout(questions, { ...newDraft(questions), answers: { first }, stepId: 'follows' }, false);
  expect(layOut('A').steps.map((step) => step.map(({ id }) => id).join())).toEqual([
    'first',
    's1,s2,s3',
    's4',
    'follows',
  ]);
  // With "B", `follows` no longer applies, so its step isn't found and the index -1 is raised to
  // 0.
  expect([layOut('A').stepIndex, layOut('B').stepIndex]).toEqual([3, 0]);
});

describe('what a card sends', () => {
  const questions = [
    ask('mine', { recommended: 'A' }),
    ask('left', { kind: 'multi_select', recommended: 'B' }),
    ask('papers', { kind: 'file' }),
  ];
  // Starting from no questions leaves out the prefilled recommendations, so `left` is truly
  // unanswered.
  const draft = {
    ...newDraft([]),
    answers: { mine: 'B' },
    manual: ['mine'],
    notes: 'Soon',
    files: { papers: files(1) },
  };
  // A file question is answered with the file's name, and the composer's text follows the note on
  // a new line.
  const given = { mine: 'B', papers: 'f0', '*': 'Soon\nPlease' };

  // Delegating adds the recommendation for `left` but doesn't replace the user's own "B" for
  // `mine`. `papers` isn't listed as manual because files are left out there. Dismissing sends
  // neither answers nor files.
  test.each([
    [undefined, given, 1],
    ['dismiss', { __interaction_action: 'dismiss' }, 0],
    [
      'delegate',
      { ...given, left: ['B'], __interaction_manual: ['mine'], __interaction_action: 'delegate' },
      1,
    ],
  ] as const)('with the action %s', (action, answers, fileCount) => {
    expect(buildSubmission(questions, draft, 'Please', action)).toEqual({
      answers,
      attachments: files(fileCount),
    });
  });

  test('is never more than ten files', () => {
    const holding = { ...draft, files: { papers: files(8) } };
    // 8 + 2 just fits, and 8 + 3 doesn't.
    checkFileCount(questions, holding, 2);
    expect(() => checkFileCount(questions, holding, 3)).toThrow('Attach up to 10 files');
  });
});

describe('files', () => {
  const others = ask('others', { kind: 'file' });
  const holding = (own: number, elsewhere: number) => ({
    ...newDraft([]),
    files: { q: files(own), others: files(elsewhere, 'file', 'o') },
  });
  const pick = (more: Partial<HarnessQuestion>, own: number, elsewhere: number) => {
    const question = ask('q', { kind: 'file', ...more });
    // Without names, so the default name shows up in the result.
    const picked = ['a', 'b', 'c'].map((uri) => ({ uri, mimeType: 'image/png' }));
    return acceptPickedFiles([question, others], question, holding(own, elsewhere), {
      picked,
      arePhotos: false,
    });
  };

  // Three files are picked each time. A single-file question takes one despite the file it holds;
  // with `multiple`, 5 - 3 leaves two places, and min(5, 10 - 7) - 2 leaves one. Ten files
  // elsewhere leave none.
  test('are accepted up to the limits of the question and of the whole card', () => {
    expect(pick({}, 1, 0)).toEqual([{ uri: 'a', name: 'image.jpg', mimeType: 'image/png' }]);
    expect(pick({ multiple: true }, 3, 0)).toHaveLength(2);
    expect(pick({ multiple: true }, 2, 7)).toHaveLength(1);
    expect(() => pick({}, 0, 10)).toThrow('Remove a file before adding another.');
    expect(() => pick({ accept: 'document' }, 0, 0)).toThrow('Choose a file of the requested type.');
  });

  test('replace the file of a question that accepts only one, and are ignored if they are of the wrong kind', () => {
    const add = (more: Partial<HarnessQuestion>) => {
      const question = ask('q', { kind: 'file', ...more });
      // The photo comes first, so it wins the only place in the first case. In the second it is
      // filtered out before the limit applies, and the held `f0` stays.
      const uploaded = [...files(1, 'image', 'photo'), ...files(1, 'file', 'new')];
      return addFiles([question], question, holding(1, 0), uploaded).map(({ name }) => name);
    };
    expect(add({})).toEqual(['photo0']);
    expect(add({ multiple: true, accept: 'document' })).toEqual(['f0', 'new0']);
  });
});
