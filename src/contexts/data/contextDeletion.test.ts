/*
 * Tests the loop of `deleteContextUntilComplete` with scripted responses and fake timers. Each
 * case lists the responses, the expected waits between requests in milliseconds, and the outcome,
 * which is 'deleted' or the error's message. The test records when each request is sent and
 * compares the gaps.
 */
import { deleteContextUntilComplete } from './contextDeletion';

const answer = (status: number, body: object = {}, retryAfter?: string) =>
  new Response(JSON.stringify(body), { status, headers: retryAfter ? { 'Retry-After': retryAfter } : {} });
const step = (retryAfter?: string, deletedRows: unknown = 5) =>
  answer(202, { pending: true, deletedRows }, retryAfter);
const outage = (times: number) => Array.from({ length: times }, () => answer(503, { error: 'Busy' }));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

// In the first case, '1.2' gives 1200 ms, '0' is raised to the minimum of 250, and the invalid
// '-1' falls back to 1000.
test.each([
  ['steps', [step('1.2'), step('0'), step('-1'), answer(200)], [1200, 250, 1000], 'deleted'],
  ['a rate limit', [answer(429, {}, '2'), answer(200)], [2000], 'deleted'],
  [
    'a step, which resets the count of failures',
    [...outage(2), step(), ...outage(1), answer(200)],
    [750, 1500, 1000, 750],
    'deleted',
  ],
  ['an outage that hid the end', [...outage(1), answer(404)], [750], 'deleted'],
  ['a lasting outage', outage(7), [750, 1500, 3000, 6000, 12_000, 12_000], 'Busy'],
  ['a step without progress', [step('1', 0)], [], 'Context deletion returned invalid continuation progress'],
  ['a refusal', [answer(403)], [], 'Failed to delete context'],
])('deleting through %s', async (_name, answers, waits, outcome) => {
  const times: number[] = [];
  // `push` returns the new length, so the first request gets `answers[0]`.
  const ended = deleteContextUntilComplete(async () => answers[times.push(Date.now()) - 1] as Response).then(
    () => 'deleted',
    (error) => error.message,
  );
  await jest.runAllTimersAsync();
  expect(await ended).toBe(outcome);
  // `slice(1)` shifts the indexes, so `times[index]` is the request before `time`.
  expect(times.slice(1).map((time, index) => time - Number(times[index]))).toEqual(waits);
});
