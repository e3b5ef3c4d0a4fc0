/*
 * Checks how a stored message row becomes the message that the chat shows. `map` completes a
 * partial row to an assistant's reply, lets `readMessage` read it and passes the outcome to
 * `mapMessageRow`, so an expectation covers both steps and a failure can come from either.
 */
import { readMessage } from '@/chat/data/chatDetail';
import { mapMessageRow } from './chatMessage';

const map = (row: Record<string, unknown>) =>
  mapMessageRow(readMessage({ id: 'm1', role: 'assistant', content: 'Done.', ...row }));

const deliverable = (kind: string, path: string, rest = {}) => ({
  kind,
  path,
  url: `https://files.example/${path}`,
  ...rest,
});

test('the results of a turn show with its stored reply, without duplicates', () => {
  const { content, attachments } = map({
    content: 'See https://files.example/known.png  \n',
    attachments: [{ type: 'file', url: 'https://files.example/1', name: 'Plan.pdf' }],
    harness_metadata: {
      deliverables: [
        deliverable('image', 'known.png'),
        deliverable('image', 'out/map [1].png'),
        deliverable('video', 'swell.mp4'),
        deliverable('document', 'out/plan.pdf'),
        deliverable('document', 'out/tides.csv', { mime: 'text/csv', bytes: 12 }),
        deliverable('document', '', { url: '' }),
      ],
    },
  });
  // `known.png` isn't added again, as the text already contains its URL. The brackets of `map
  // [1].png` are dropped from the alt text, and the spaces and line break after the stored text
  // give way to one blank line.
  expect(content).toBe(
    'See https://files.example/known.png\n\n![map 1.png](https://files.example/out/map [1].png)\n\n[Video](https://files.example/swell.mp4)',
  );
  // `out/plan.pdf` is left out although its URL differs from that of `Plan.pdf`: the same file
  // name counts as a duplicate, whatever its case. The deliverable without a path and URL adds
  // nothing.
  expect(attachments?.map(({ name, size }) => [name, size])).toEqual([
    ['Plan.pdf', undefined],
    ['tides.csv', 12],
  ]);
});

test('a message that has only text stays unchanged', () => {
  expect(map({ content: null, created_at: '' })).toMatchObject({
    content: '',
    createdAt: undefined,
    attachments: undefined,
    recipeMetadata: undefined,
    harnessPendingQuestion: null,
    harnessAnsweredQuestion: null,
    harnessClosingNote: null,
    isAgentMessage: false,
  });
});

test('the time is read to the millisecond', () => {
  const milliseconds = Date.UTC(2026, 11, 26, 5, 20, 16, 123);
  // The digits after the third are cut off, not rounded: ".123987" gives 123, not 124.
  expect(map({ created_at: '2026-12-26T05:20:16.123987+00:00' }).createdAt).toBe(milliseconds);
});

test('questions, their answer and the closing note come with the reply', () => {
  const pendingQuestion = { requestId: 'r1', questions: [{ question: 'Which island?' }, { question: ' ' }] };
  const closingNote = { kind: 'checklist', text: ` ${'a'.repeat(5000)}` };
  const read = map({ harness_metadata: { pendingQuestion, closingNote, question: { answered: 'r0' } } });
  // `toMatchObject` compares the length of arrays, so this also proves that the blank second
  // question was dropped. The row has neither `parked` nor an id for the question; both are added
  // while reading.
  expect(read.harnessPendingQuestion).toMatchObject({
    requestId: 'r1',
    parked: true,
    questions: [{ id: 'q_1' }],
  });
  expect(read.harnessClosingNote?.text).toHaveLength(4000);
  expect(read.harnessAnsweredQuestion).toBe('r0');

  const without = map({
    harness_metadata: { pendingQuestion: { questions: [] }, closingNote: { kind: 'summary' } },
  });
  expect(without).toMatchObject({ harnessPendingQuestion: null, harnessClosingNote: null });
});

test('a recipe card needs an id and a name, and each of its values too', () => {
  const card = {
    id: ' r1 ',
    name: 'Packing list',
    icon: 7,
    variables: [
      { name: 'days', value: ' 3 ', type: 'video' },
      { name: 'crew', value: 7 },
    ],
  };
  // The id and the value are trimmed, an icon that isn't text becomes empty, and the unknown type
  // "video" is dropped while its variable stays. "crew" is missing because its value is a number.
  expect(map({ recipe_metadata: card }).recipeMetadata).toMatchObject({
    id: 'r1',
    icon: '',
    variables: [{ name: 'days', value: '3', type: undefined }],
  });
  expect(map({ recipe_metadata: { ...card, name: ' ' } }).recipeMetadata).toBeUndefined();
});

test('only a reply that describes its work counts as an agent’s', () => {
  const content = 'Looked it up.[AGENT_NARRATION_END]Here it is.';
  expect(map({ content }).isAgentMessage).toBe(true);
  expect(map({ content, role: 'user' }).isAgentMessage).toBe(false);
});
