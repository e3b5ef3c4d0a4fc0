/*
 * Checks how a conversation is read and kept: the events of a typed reply, the merging of live
 * voice turns into messages, the removal of calls in which the user was silent, and the wait for
 * the model's last sentence. Small builders make the events and turns, and the waiting test runs
 * on a fake clock.
 */
import type { LiveTurn } from '@/voice/engine/liveTurns';
import { waitForClosingLine } from './closingLine';
import { newMessage, withoutSilentCalls } from './conversation';
import { groupLiveTurns, groupSpoken, withTurns } from './spokenMessages';
import { readTypedReply } from './typedReply';

/**
 * Without a value, `JSON.stringify` leaves the field out, which gives a text event that has no
 * text.
 */
const delta = (value?: string) => ({ type: 'text_delta', value });
const tool = (type: string, fields = {}) => ({ type: 'tool_event', event: { type, ...fields } });
const suggest = (app: string, redirectUrl?: string) => tool('suggest_connection', { app, redirectUrl });
/**
 * One event per line, with a line holding just a space in between and no line feed at the end, so
 * the reader has to cope with both.
 */
const body = (...events: object[]) => events.map((event) => JSON.stringify(event)).join('\n \n');

// In the second case, what follows `end_discovery` is ignored: 'zoom' isn't suggested, and the
// error doesn't make the reply fail.
test.each([
  [
    'a last line without a line feed',
    [delta('One'), delta(), tool('generate_artifacts'), delta(' two')],
    { text: 'One two', next: 'generate' },
    [],
  ],
  [
    'an end in the middle',
    [
      delta('Bye'),
      suggest('slack', 'link'),
      tool('end_discovery'),
      suggest('zoom', 'link'),
      { type: 'error' },
    ],
    { text: '', next: 'skip' },
    ['slack'],
  ],
  [
    'a suggestion of an unknown app, and one without a link',
    [suggest('fax', 'link'), suggest('slack'), { type: 'ping' }],
    { text: '', next: 'talk' },
    [],
  ],
])('a typed reply with %s', (_, events, reply, apps) => {
  const suggested: string[] = [];
  expect(readTypedReply(body(...events), (app) => suggested.push(app))).toEqual(reply);
  expect(suggested).toEqual(apps);
});

// An error event and a last line that is cut off both make the whole reply fail, even though text
// came before them.
test.each([body(delta('Half'), { type: 'error', message: '' }), `${body(delta('Half'))}\n{"type":`])(
  'the reply %j fails',
  (broken) => {
    expect(() => readTypedReply(broken, () => {})).toThrow();
  },
);

/**
 * Fills only the fields that these tests use, hence the cast. The id is the transcript, so turns
 * with the same words share an id.
 */
const turn = (role: LiveTurn['role'], transcript: string, interimTranscript = '') =>
  ({ id: transcript, role, transcript, interimTranscript }) as LiveTurn;

test('turns are joined for display, but sent to generation one by one', () => {
  const turns = [
    turn('model', 'Hello '),
    turn('user', ' '),
    turn('model', ', Asha.'),
    turn('model', 'Welcome'),
    turn('user', '', 'I run'),
  ];

  const typed = [newMessage('user', 'One'), newMessage('user', 'Two')];
  // Adds the first three turns now; below, all five are passed again, as when a call goes on. The
  // earlier ones must not appear twice.
  const messages = withTurns(typed, [turn('user', '(system) Greet'), ...turns.slice(0, 3)]);

  // The blank turn and the one with only an interim transcript aren't kept as messages.
  expect(withTurns(messages, turns).map(({ role, content }) => [role, content])).toEqual([
    ['user', 'One'],
    ['user', 'Two'],
    ['user', '(system) Greet'],
    ['assistant', 'Hello'],
    ['assistant', ', Asha.'],
    ['assistant', 'Welcome'],
  ]);
  // For display, the blank user turn doesn't split the assistant's bubble, the '(system)' turn is
  // hidden and the interim words are shown. Typed messages stay apart.
  expect(groupLiveTurns(turns, messages).map(({ role, content }) => [role, content])).toEqual([
    ['user', 'One'],
    ['user', 'Two'],
    ['assistant', 'Hello, Asha. Welcome'],
    ['user', 'I run'],
  ]);
});

test('each call has its own bubbles, and a call in which the user said nothing is removed', () => {
  const first = withTurns([newMessage('user', 'One')], [turn('user', 'Yes'), turn('model', 'Building it.')]);
  const both = withTurns(first, [turn('model', 'Welcome back!')]);
  // The last two are both the assistant's, but from different calls, so they aren't joined.
  expect(groupSpoken(both).map(({ content }) => content)).toEqual([
    'One',
    'Yes',
    'Building it.',
    'Welcome back!',
  ]);
  // The second call goes, as only the assistant spoke in it. 'One' was typed and belongs to no
  // call, so it stays.
  expect(withoutSilentCalls(both)).toEqual(first);
});

// The times follow from polls every 150 ms plus a last wait of 150. Silence ends at the first poll
// from 1000 on: 1050 + 150 = 1200. Speech until 2000 is found to be over at 2100, which gives
// 2250. Endless speech runs into the limit of 7000 at 7050, which gives 7200.
test.each([
  ['says nothing', 0, 0, 1200],
  ['speaks for a while', 500, 2000, 2250],
  ['never stops', 0, Infinity, 7200],
])('generation waits for a model that %s', async (_, from, to, waited) => {
  jest.useFakeTimers({ now: 0 });
  // The end is noted in `then`, while the fake clock still applies; after `useRealTimers`,
  // `Date.now()` would give the real time.
  const ending = waitForClosingLine(
    () => Date.now() >= from && Date.now() < to,
    new AbortController().signal,
  ).then(() => Date.now());
  // The async variant lets promises settle between timers. Each poll sets the next timer only
  // after the previous wait has resolved.
  await jest.runAllTimersAsync();
  jest.useRealTimers();
  expect(await ending).toBe(waited);
});
