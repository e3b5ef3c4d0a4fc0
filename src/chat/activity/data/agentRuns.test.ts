/*
 * Checks the polling of a run against a mocked `callApi`, with fake timers so that an hour passes
 * at once. The mock's lasting reply is swapped between the advances: running, then refused, then
 * completed.
 */
import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { pollRunUntilComplete } from './agentRuns';

jest.mock('@/services/callApi', () => ({ callApi: jest.fn() }));
const ask = jest.mocked(callApi);
const refusal = (status: number) =>
  new ApiError('No', { status, text: '', body: {}, code: null, error: null });

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.useRealTimers());

test('a run is polled until it ends, even for an hour and while the service is unavailable', async () => {
  const options = { signal: new AbortController().signal, onPartialContent: jest.fn() };
  const end = { id: 'run', status: 'completed', content: 'Done' };
  ask.mockResolvedValue({ id: 'run', status: 'running', content: 'Half' });
  const run = pollRunUntilComplete('run', options);
  // The async variant also lets promises settle between timers, which the awaited requests need.
  await jest.advanceTimersByTimeAsync(50 * 60_000);
  ask.mockRejectedValue(refusal(503));
  await jest.advanceTimersByTimeAsync(10 * 60_000);
  ask.mockResolvedValue(end);
  // No interval is longer than 5000 ms, so a poll falls within this step.
  await jest.advanceTimersByTimeAsync(5000);
  expect(await run).toEqual(end);

  ask.mockRejectedValue(refusal(404));
  // No time is advanced here, so the first request has to end the polling.
  await expect(pollRunUntilComplete('gone', options)).rejects.toMatchObject({ httpStatus: 404 });
});
