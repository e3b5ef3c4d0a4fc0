/*
 * Feeds streams of markers and text to a live run and checks the card state that results. The
 * cases cover how the stream is cut, how it mixes with polled data that is ahead or stale, and how
 * its end decides the state of the run. Each test makes its own live run, because the run
 * remembers texts and failures between pieces.
 */
import fc from 'fast-check';
import { planMarker as marker, testPlan } from '@/testing/testPlans';
import type { PlanRun } from '../data/run/planRuns';
import { createLiveRun, withPolledSteps } from './liveRun';
import type { PlanCardState } from './planCard';

const running = {
  plan: testPlan('a b'),
  outputs: {},
  runState: 'running',
  pause: null,
  error: null,
  notes: [],
  contextNotice: null,
  isShown: true,
  seenQuestions: {},
  expandedKey: null,
} as unknown as PlanCardState;

/**
 * The empty last piece makes the reader hand over what it still holds, and `finish` then settles
 * the steps that are open.
 */
function readInPieces(pieces: string[]) {
  const live = createLiveRun();
  const state = pieces.reduce((before, piece) => live.addPiece(before, piece), running);
  return live.finish(live.addPiece(state, '', true));
}

const start = (key: string) => marker('STEP_START', { key });
const end = (key: string, more = {}) => marker('STEP_END', { key, status: 'completed', ...more });
const reasoning = (text: string) => `[REASONING_CHUNK_B64:${Buffer.from(text).toString('base64')}]`;

/**
 * Text before the first step is dropped, keepalives vanish, and bracketed text that isn't a marker
 * stays. The event's message contains characters that look like the end of its marker. The Hindi
 * letters and the boat take three bytes each, so a cut can fall inside a character.
 */
const STREAM = [
  'dropped ',
  start('a'),
  reasoning('क्यों?'),
  'One [1] data',
  '[KEEPALIVE]\n',
  ' ज्वार ⛵ [PLAN for today] ',
  'data: [KEEPALIVE 12:00]\n\n',
  marker('STEP_EVENT', { key: 'a', kind: 'search', message: 'a "]}" b' }),
  'two',
  end('a'),
  marker('STEP_DONE', { key: 'a' }),
  start('b'),
  marker('STEERING', { stepKey: 'b', notes: [{ id: 'n', text: ' Blue ', consumedByStepKey: 'b' }] }),
  'draft',
  end('b', { output: 'Final' }),
  '[PLAN_DONE]',
].join('');

test('a stream that is split at any byte ends with the same outputs', () => {
  const whole = readInPieces([STREAM]);
  expect(whole).toMatchObject({
    runState: 'completed',
    notes: [{ text: 'Blue' }],
    outputs: {
      a: {
        status: 'completed',
        output: 'One [1] data ज्वार ⛵ [PLAN for today] two',
        reasoning: 'क्यों?',
        events: [{ message: 'a "]}" b' }],
      },
      b: { status: 'completed', output: 'Final' },
    },
  });

  const bytes = Buffer.from(STREAM);
  function expectSame(cuts: number[]) {
    // The decoder keeps the bytes of an incomplete character for the next piece. With cuts at 2
    // and 5 in 10 bytes, the pieces are 0 to 2, 2 to 5 and 5 to 10; equal cuts give an empty
    // piece.
    const decoder = new TextDecoder();
    const ends = [...cuts.sort((a, b) => a - b), bytes.length];
    const pieces = ends.map((to, index) =>
      decoder.decode(bytes.subarray(ends[index - 1] ?? 0, to), { stream: true }),
    );
    expect(readInPieces(pieces)).toEqual(whole);
  }
  expectSame([...bytes.keys()]);
  for (const cut of bytes.keys()) expectSame([cut]);
  fc.assert(fc.property(fc.array(fc.nat(bytes.length), { maxLength: 40 }), expectSame));
});

test('text is shown as it arrives, without incomplete markers, and without duplicates after a poll that was ahead', () => {
  const live = createLiveRun();
  const state = live.addPiece(running, `${start('a')}Fair[PLAN_STEP_EV`);
  expect(state.outputs.a?.output).toBe('Fair');
  // The poll already has "Fair winds" while the stream has sent "Fair". The stream writes its own
  // whole text, so the result isn't "Fair winds winds".
  const polled = { ...state, outputs: { a: { status: 'running', output: 'Fair winds' } } } as const;
  expect(live.addPiece(polled, 'ENT:{"key":"a"}] winds').outputs.a?.output).toBe('Fair winds');
});

test('a question that the stream has reported as answered isn’t asked again because of stale data', () => {
  const live = createLiveRun();
  const clarify = (status: string) =>
    marker('STEP_CLARIFY', {
      key: 'a',
      status,
      questions: [{ id: 'next', question: 'Go on?', kind: 'text' }],
    });
  const asking = live.addPiece(running, start('a') + clarify('pending')).outputs;
  expect(asking.a?.status).toBe('needs_input');
  const { outputs } = live.addPiece({ ...running, outputs: asking }, clarify('answered') + end('a'));
  // The polled steps date from before the answer. Their status is `needs_input`, which `isOlder`
  // doesn't treat as old, so the recent answer to the same questions has to hold them back.
  expect(withPolledSteps(outputs, asking as PlanRun['steps'], true).a?.status).toBe('completed');
});

// Each row has the stream, the expected state of the run and the expected status of step `a`. The
// plan also has a step `b`, so a stream that completes just `a` still fails the run.
test.each([
  [
    'all steps completed or skipped',
    start('a') + end('a') + end('b', { status: 'skipped' }),
    'completed',
    'completed',
  ],
  ['an unfinished step', start('a'), 'failed', 'failed'],
  ['a step that never began', start('a') + end('a'), 'failed', 'completed'],
  ['a pause', start('a') + marker('PAUSED', { completedKey: 'a', nextStepKey: 'b' }), 'paused', 'running'],
  [
    'a failed step before the end',
    `${end('a', { status: 'failed' })}${end('b')}[PLAN_DONE]`,
    'failed',
    'failed',
  ],
  [
    'a step that went well the second time',
    `${start('a')}${end('a', { status: 'failed' })}${start('a')}${end('a')}${end('b')}[PLAN_DONE]`,
    'completed',
    'completed',
  ],
])('a stream that ends with %s', (_, stream, runState, status) => {
  expect(readInPieces([stream])).toMatchObject({ runState, outputs: { a: { status } } });
});
