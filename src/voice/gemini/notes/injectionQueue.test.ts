/*
 * Checks the queue's rules by building queues from pairs of channel and text: which notes are
 * refused, which one a full queue drops, and how many are taken at once.
 */
import {
  emptyInjectionQueue,
  enqueueInjection,
  type InjectionChannel,
  takeInjections,
} from './injectionQueue';

const queueOf = (...notes: [InjectionChannel, string][]) =>
  notes.reduce((queue, [channel, text]) => enqueueInjection(queue, { channel, text }), emptyInjectionQueue());

// " A " is trimmed and then repeats "A", and the blank note is refused, which leaves one note in
// each channel.
test('a note is queued once for each channel', () => {
  expect(queueOf(['silent', 'A'], ['silent', ' A '], ['spoken', 'A'], ['spoken', ' ']).notes).toHaveLength(2);
});

// The 25 notes are one too many, and each text is its position. With "silent" at 0 and "context"
// at 1, note 1 goes although it is newer.
test.each([
  [['silent', 'context'], '1'],
  [['spoken', 'silent'], '1'],
  [['spoken', 'spoken'], '0'],
] as const)('a full queue that begins with the channels %j drops note %s', (first, dropped) => {
  const { notes } = queueOf(
    ...Array.from({ length: 25 }, (_, at): [InjectionChannel, string] => [first[at] ?? 'spoken', `${at}`]),
  );
  expect(notes).toHaveLength(24);
  expect(notes.map(({ text }) => text)).not.toContain(dropped);
});

// Two silent notes use 900 + 901 = 1801 of 2000 characters, and a third would make 2702. "short"
// would still fit, but has to wait behind it to keep the order.
test('each channel sends as many notes as fit, in their order', () => {
  const [a, b, c] = ['a', 'b', 'c'].map((letter) => letter.repeat(900)) as [string, string, string];
  const { batches, remaining } = takeInjections(
    queueOf(
      ['silent', a],
      ['silent', b],
      ['silent', c],
      ['silent', 'short'],
      ['context', 'x'.repeat(3001)],
      ['context', 'next'],
    ),
  );
  expect(batches.map(({ text }) => text.split('\n\n')[1])).toEqual([
    `${'x'.repeat(3000)}\n...[truncated]`,
    `1. ${a}\n2. ${b}`,
  ]);
  expect(remaining.notes.map(({ text }) => text)).toEqual([c, 'short', 'next']);
});
