/*
 * Runs frames and tool calls through the task functions together, and checks the states,
 * responses, effects and narrations that come back. Apart from the speech summaries, the cases
 * build on `after`, which gives a new state with one started task, `voice-0`. Time is a plain
 * number of milliseconds passed in, so limits can be tested exactly without a fake clock.
 */
import type { HarnessFrame } from '@/turns/data/turnTypes';
import { voiceTaskIslandFields } from '../taskActivityFields';
import { applyFrame } from './applyFrame';
import { createBridgeState, type VoiceBridgeState } from './bridgeState';
import { taskResultResponse, taskStatusResponse } from './lookups';
import { respondToTask } from './respondToTask';
import { startTask } from './startTask';
import { summarizeForSpeech } from './texts';

/**
 * The id comes from the number of tasks so far. Tasks are never removed, so the ids in one state
 * don't repeat, and the first is the `voice-0` that the frames are applied to.
 */
const start = (state: VoiceBridgeState, request: string, now = 0) =>
  startTask(state, { request, title: request }, now, `voice-${state.tasks.length}`);

/** Starts a task "Tides" and its run, and returns the state after these frames. */
const after = (...frames: HarnessFrame[]) =>
  [{ type: 'run', runId: 'run', chatId: 'chat' }, ...frames].reduce(
    (state, frame) => applyFrame(state, frame, 'voice-0', 0).state,
    start(createBridgeState(), 'Tides').state,
  );

test('three tasks wait behind the running one, and a fourth is refused', () => {
  const full = ['A', 'B', 'C'].reduce((state, request) => start(state, request).state, after());
  const { state, response } = start(full, 'D');
  expect(response).toMatchObject({ status: 'busy', active_title: 'Tides', queued: 3 });
  // `toBe` checks that it is the same object, which is how a refusal shows that nothing changed.
  expect(state).toBe(full);
  expect(taskStatusResponse(full, undefined, 0).summary).toBe(
    '1 running. 3 queued. Latest: "C" is waiting to start.',
  );
});

// The task ends at 0, so the finished one still answers at exactly five minutes, and a millisecond
// later the request starts afresh. After an error it does so at once. The different case and outer
// spaces of the repeated request don't matter.
test.each([
  { ending: [], now: 0, status: 'started' },
  { ending: [{ type: 'done' }], now: 300_000, status: 'completed' },
  { ending: [{ type: 'done' }], now: 300_001, status: 'starting' },
  { ending: [{ type: 'error' }], now: 0, status: 'starting' },
])('the same request after $ending at $now is "$status"', ({ ending, now, status }) => {
  expect(start(after(...ending), '  TIDES ', now).response.status).toBe(status);
});

// No question is open in these cases, so even a run that ends with `awaiting_answer` counts as
// failed.
test.each([
  [{ type: 'done', reason: 'cancelled' }, 'cancelled', 'was stopped'],
  [{ type: 'done', reason: 'continued' }, 'failed', 'did not complete successfully'],
  [{ type: 'done', reason: 'awaiting_answer' }, 'failed', 'did not complete successfully'],
  [{ type: 'timeout' }, 'failed', 'ran out of time'],
  [{ type: 'error', kind: 'busy' }, 'failed', 'another task is still running'],
  [{ type: 'error', message: 'No credit.' }, 'failed', 'failed: No credit. Tell'],
])('%j ends a task as %s, and is reported once', (frame, status, words) => {
  const { state, narration } = applyFrame(after(), frame, 'voice-0', 0);
  expect(state).toMatchObject({ tasks: [{ status }], activeTaskId: null });
  expect(narration).toMatchObject({ channel: 'spoken', text: expect.stringContaining(words) });
  // The same frame again must leave the state equal and bring no narration, or the user would hear
  // of the ending twice.
  expect(applyFrame(state, frame, 'voice-0', 0)).toEqual({ state });
});

test('progress is reported at most every eight seconds, and shown on the lock screen', () => {
  const plan = (...statuses: string[]) => ({
    type: 'plan',
    todos: statuses.map((status, at) => ({ content: `Step ${at}`, status })),
  });
  // `after` applies the first plan at 0, and that is reported at once. The second plan therefore
  // comes `now` milliseconds after the last note: 7999 is too soon and 8000 is enough.
  const noteAt = (now: number) =>
    applyFrame(after(plan('pending')), plan('completed', 'in_progress'), 'voice-0', now).narration?.text;
  expect(applyFrame(after(), plan('pending'), 'voice-0', 0).narration?.text).toBe(
    'Task "Tides" will: Step 0.',
  );
  expect(noteAt(7999)).toBeUndefined();
  expect(noteAt(8000)).toBe('Task "Tides": 1 of 2 steps done, now Step 1.');

  // Two of three steps are done, so the current one is the third. The tool name of 61 characters
  // is cut to 59 and an ellipsis, 60 in all.
  const [task = null] = after(plan('completed', 'completed', 'pending'), {
    type: 'tool_start',
    tool_name: 'x'.repeat(61),
  }).tasks;
  expect(voiceTaskIslandFields(task)).toMatchObject({
    progress: { current: 3, total: 3 },
    completed: 2,
    taskStep: `${'x'.repeat(59)}…`,
  });
});

// The first sentence answers the first question and the rest goes to the second, also where a
// danda ends the sentence. Numbers with a full stop split the reply instead, so the 2 in "2 May"
// doesn't. A missing second sentence leaves `how` out. In an object, lists are joined and unknown
// ids dropped. Skipping sends no answers even if some were given, and a blank reply has no effect
// at all.
test.each([
  [{ answers: 'Sunday. By boat! With lunch' }, { day: 'Sunday.', how: 'By boat! With lunch' }],
  [{ answers: 'रविवार को। नाव से' }, { day: 'रविवार को।', how: 'नाव से' }],
  [{ answers: '1. On 2 May 2. By boat. With lunch' }, { day: 'On 2 May', how: 'By boat. With lunch' }],
  [{ answers: 'Sunday' }, { day: 'Sunday' }],
  [{ answers: { how: ['boat', 'bus'], other: 'x' } }, { how: 'boat, bus' }],
  [{ answers: 'Sunday', skip: true }, {}],
  [{ answers: '  ' }, undefined],
])('the reply %j to two questions answers %j', (reply, answers) => {
  const questions = [
    { id: 'day', question: 'When?' },
    { id: 'how', question: 'How?' },
  ];
  const { effect } = respondToTask(after({ type: 'question', requestId: 'q', questions }), reply);
  // Checking for `answers` narrows the effect's type, and keeps a skipped question, `{}`, apart
  // from a reply without an effect, `undefined`.
  expect(effect && 'answers' in effect ? effect.answers : undefined).toEqual(answers);
});

test('the answer to a question without an id goes to the id that the chat shows it by', () => {
  const asked = after({ type: 'question', requestId: 'q', questions: [{ question: 'When?' }] });
  const { effect } = respondToTask(asked, { answers: 'Sunday' });
  expect(effect).toMatchObject({ answers: { q_1: 'Sunday' } });
});

test('if two questions are open, the second is asked once the first is settled', () => {
  const ask = (requestId: string) => ({
    type: 'question',
    requestId,
    questions: [{ id: 'q', question: `${requestId}?` }],
  });
  const both = after(ask('When'), ask('How'));
  expect(respondToTask(both, { answers: 'Sunday' }).effect).toMatchObject({ requestId: 'When' });
  const settled = { type: 'question_resolved', requestId: 'When' };
  // Applied to `both` rather than to the state that the reply returned, so the frame alone must
  // bring up the second question.
  const { state, narration } = applyFrame(both, settled, 'voice-0', 0);
  expect(narration?.text).toContain('is asking: How?');
  expect(respondToTask(state, { answers: 'By boat' }).effect).toMatchObject({ requestId: 'How' });
});

test('only a finished task has a result, and a long one says that it was cut', () => {
  expect(taskResultResponse(after(), 'voice-0', 5000).message).toBe(
    '"Tides" is still running (5s). There is no result to read yet.',
  );
  // At 12,001 characters the text becomes 11,999 and an ellipsis, so the cut text is again exactly
  // 12,000 long.
  const read = (length: number) =>
    taskResultResponse(after({ type: 'done', content: 'x'.repeat(length) }), undefined, 0);
  expect(read(12_000).truncated).toBe(false);
  expect(read(12_001)).toMatchObject({ truncated: true, text: `${'x'.repeat(11_999)}…` });
});

// Both long texts have 300 characters. If the first sentence ends after 101, the cut falls inside
// the second, leaving 280 and an ellipsis. If it ends after 201, the summary stops there and needs
// no ellipsis.
test.each([
  ['[SEARCH_QUERIES:["tides","moon"]]\nHigh at six.', 'High at six.'],
  ['# Title\n```js\ncode\n```\n![a](b) **done**', 'Title done'],
  [`${'a'.repeat(100)}. ${'b'.repeat(198)}`, `${'a'.repeat(100)}. ${'b'.repeat(178)}…`],
  [`${'a'.repeat(200)}. ${'b'.repeat(98)}`, `${'a'.repeat(200)}.`],
])('a result is summarised for speech (%#)', (text, summary) => {
  expect(summarizeForSpeech(text)).toBe(summary);
});
