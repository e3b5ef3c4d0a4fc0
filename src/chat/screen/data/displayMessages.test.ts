/*
 * Checks which rows a conversation shows during and after a voice call, and in what order. The two
 * builders below make rows whose text is their id unless overridden, so an expected result can be
 * written as a string of ids. Most tests pass stored messages and captions through
 * `displayMessages`; the last one asks `findLastRow` which row counts as the end.
 */
import type { ChatMessage, LiveMetadata } from '@/chat/messages/data/chatMessage';
import { displayMessages, findLastRow } from './displayMessages';

const message = (id: string, createdAt?: number, rest?: Partial<ChatMessage>): ChatMessage => ({
  id,
  role: 'user',
  content: id,
  createdAt,
  ...rest,
});
/**
 * The same string is the id and the turn key, so a stored message with this `liveTurnKey` keeps
 * the caption out.
 */
const caption = (turnKey: string, at: number, kind = 'speech') =>
  message(turnKey, at, { liveMetadata: { turnKey } as LiveMetadata, voiceMetadata: { kind } });

/**
 * Of the two rows with the id "typed", the one at 9 is dropped. A message without a time sorts
 * last.
 */
const stored = [
  message('untimed'),
  message('typed', 1),
  message('spoken', 2, { voiceMetadata: { kind: 'speech' }, liveTurnKey: 'saved' }),
  message('typed', 9),
];
/**
 * "written" was typed in the call, so it is shown even without full captions.
 */
const captions = [caption('saved', 2), caption('live', 3), caption('written', 4, 'text')];

test.each([
  [false, 'off', 'typed spoken written untimed'],
  [true, 'minimal', 'typed written untimed'],
  [true, 'full', 'typed spoken live written untimed'],
] as const)('in a call: %s, captions %s', (isActive, captionsMode, shown) => {
  const ids = displayMessages(stored, { isActive, captionsMode, captions }).map(({ id }) => id);
  expect(ids.join(' ')).toBe(shown);
});

test('a turn that is stored during its call is shown once, but the same words from another time stay', () => {
  // These copies have no `liveTurnKey`, so only role, time and words can link them to a caption.
  const yes = (id: string, at: number) =>
    message(id, at, { role: 'user', content: 'Yes', voiceMetadata: { kind: 'speech' } });
  const spoken = [
    { ...caption('asked', 10_000), role: 'user', content: 'Yes, go ahead.' },
    { ...caption('answered', 13_000), role: 'assistant', content: 'Going ahead.' },
    { ...caption('typed', 20_000), role: 'user', content: 'Yes' },
  ] as const;
  // "earlier" at 2000 stays, as no caption starts by 3000, even with the tolerance. "copy" is
  // compared with "asked", which contains "Yes", and "copy too" with "typed".
  const shown = displayMessages([yes('earlier', 2000), yes('copy', 10_050), yes('copy too', 20_050)], {
    isActive: true,
    captionsMode: 'full',
    captions: [...spoken],
  });
  expect(shown.map(({ id }) => id).join(' ')).toBe('earlier asked answered typed');
});

test.each([
  ['shares the caption of an interrupted one', 'Very well.'],
  ['went on for a word after the user had hung up', 'Very well. Then'],
])('a reply that %s shows only once', (_, content) => {
  const spoken = [
    { ...caption('told', 10_000), role: 'assistant', content: 'Once upon Very well.' },
    { ...caption('objected', 11_000), role: 'user', content: 'No.' },
  ] as const;
  // It is compared with "told", the latest caption of the same role. That contains "Very well.",
  // but not "Very well. Then", which is matched by its beginning at the caption's end.
  const copy = message('copy', 12_100, { role: 'assistant', content, voiceMetadata: { kind: 'speech' } });
  const shown = displayMessages([copy], { isActive: true, captionsMode: 'full', captions: [...spoken] });
  expect(shown.map(({ id }) => id).join(' ')).toBe('told objected');
});

const said = { voiceMetadata: { v: 1, kind: 'speech' } };
const onIt = message('onIt', 3000, { ...said, role: 'assistant' });
const reply = message('reply', 5000, { role: 'assistant' });
/**
 * Being spoken, this moves the end of the call to 95 seconds, so tasks before it needn't directly
 * follow their order.
 */
const more = message('more', 95_000, { ...said, role: 'assistant' });

test.each([
  ['in the same words', 'Invite the crew.', 'Invite the crew', 2000, [onIt, more], 'task onIt reply more'],
  ['in the same Hindi words', 'दल को बुलाओ।', 'दल को बुलाओ', 2000, [], 'task reply'],
  ['in other words', 'Invite the crew.', 'Invite the crew for Friday', 2000, [], 'spoken task reply'],
  ['after a spoken reply', 'Invite the crew.', 'Invite the crew', 4000, [onIt, more], 'task onIt reply more'],
  ['much later', 'Invite the crew.', 'Invite the crew', 90_000, [more], 'spoken reply task more'],
  ['typed after the call', 'Yes.', 'Yes', 4000, [onIt], 'spoken onIt task reply'],
])('a task that was ordered by voice, with its message %s', (_, words, content, createdAt, call, ids) => {
  // A matching task takes the place of the order. At 90,000 the delay is 89 seconds, more than the
  // 60 allowed. The typed "Yes" comes after the call's last message, "onIt", so it stays a message
  // of its own.
  const spoken = message('spoken', 1000, { ...said, content: words });
  const shown = displayMessages([message('task', createdAt, { content }), spoken, reply, ...call], {
    isActive: false,
    captionsMode: 'off',
    captions: [],
  });
  expect(shown.map(({ id }) => id).join(' ')).toBe(ids);
});

test.each([
  ['a follow-up typed into its run', { harnessSteer: 'queued' }, false, 'reply'],
  ['the last words of a call', { voiceMetadata: { kind: 'speech' } }, false, 'more'],
  [
    'the last words of a call, while it waits for an answer',
    { voiceMetadata: { kind: 'speech' } },
    true,
    'reply',
  ],
] as const)('%s below a reply: which is the last row', (_, rest, isWaiting, last) => {
  const messages = [message('reply', 1, { role: 'assistant' }), message('more', 2, rest)];
  expect(findLastRow(messages, isWaiting)?.id).toBe(last);
});
