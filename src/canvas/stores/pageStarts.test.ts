import { startPage } from './pageStarts';

const visit = new AbortController().signal;
const start = (page: string, isAsked = false) => startPage(page, isAsked, visit);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a page that is starting in another tab waits there until it has answered', async () => {
  const hasAnswered = await start('slow');
  const second = jest.fn();
  void start('slow').then(second);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(second).not.toHaveBeenCalled();
  hasAnswered?.();
  await jest.advanceTimersByTimeAsync(1000);
  expect(second).toHaveBeenCalledWith(expect.any(Function));
});

test('a page that has taken its tab down runs only when its user asks', async () => {
  await start('loop');
  jest.clearAllTimers();
  const next = start('loop');
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await next).toBeNull();
  expect(await start('loop', true)).not.toBeNull();
});
