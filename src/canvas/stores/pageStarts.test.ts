/*
 * Runs `startPage` with a fake clock to check what a later start makes of the note an earlier one
 * left on the device. A fresh note makes it wait, an old one makes it return null, and a removed
 * one lets it run. Each case uses its own page name, as notes outlast a test.
 */
import { startPage } from './pageStarts';

const visit = new AbortController().signal;
const start = (page: string, isAsked = false) => startPage(page, isAsked, visit);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a page that is starting in another tab has to wait until it has responded there', async () => {
  const end = await start('slow');
  const second = jest.fn();
  void start('slow').then(second);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(second).not.toHaveBeenCalled();
  end?.('answered');
  await jest.advanceTimersByTimeAsync(1000);
  expect(second).toHaveBeenCalledWith(expect.any(Function));
});

test('a page that has frozen its tab only runs when the user asks for it', async () => {
  await start('loop');
  // Ends the renewals but leaves the note, as a frozen tab does. The next start polls until the
  // note is more than 5 s old, then gives up.
  jest.clearAllTimers();
  const next = start('loop');
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await next).toBeNull();
  expect(await start('loop', true)).not.toBeNull();
});

test.each([
  { end: 'left', mayRun: false },
  { end: 'answered', mayRun: true },
] as const)(
  'a page that stopped its tab for a while, and was then $end, may run again: $mayRun',
  async ({ end, mayRun }) => {
    const done = await start(end);
    // Moves the clock without running timers, so the interval finds its last renewal 10 s old and
    // must not renew the note.
    jest.setSystemTime(Date.now() + 10_000);
    // The browser has stopped the loop, and the tab runs for another moment before it closes.
    await jest.advanceTimersByTimeAsync(1000);
    // "left" keeps the old note, which blocks the next start; "answered" removes it despite the
    // pause.
    done?.(end);
    expect((await start(end)) !== null).toBe(mayRun);
  },
);
