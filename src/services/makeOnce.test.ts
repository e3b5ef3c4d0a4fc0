/*
 * Checks how changes are sent when the response may be lost: which errors leave the outcome open,
 * and when a change is looked for, sent again or given up. A simulated service keeps the rows it
 * made apart from those it already shows, so a test can lose a response or delay a row. Fake
 * timers let the search for a lost result run without real waiting. The last tests cover changes
 * that are repeated without a search.
 */
import { ApiError } from './apiErrors';
import { deletion, makeOnce, makeSure, mayHaveActed } from './makeOnce';
import { makeOnceAcrossRestarts } from './makeOnceAcrossRestarts';
import { requestCancelled } from './requests';
import { noteSignedInUser } from './session/userChange';
import { STALE_FOR_MS } from './writeMemory';

const refusal = (status: number) =>
  new ApiError('', { status, text: '', body: {}, code: 'CODE', error: null });

// A clear refusal such as 409 or 429 rules the change out, while a 503 or no response doesn't. For
// errors without a status, a code that isn't empty counts as a refusal.
test.each([
  [new TypeError('Failed to fetch'), true],
  [refusal(503), true],
  [refusal(429), false],
  [refusal(409), false],
  [{ message: 'duplicate key', code: '23505' }, false],
  [{ message: 'TypeError: fetch failed', code: '' }, true],
  [requestCancelled(), false],
])('after %p the service may have acted: %p', (error, isOpen) => {
  expect(mayHaveActed(error)).toBe(isOpen);
});

describe('a change that must not be made twice', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const cut = () => Promise.reject(new TypeError('Failed to fetch'));

  /**
   * Simulates a service that creates a row for each request. It may lose its response, be unreachable, or show the row
   * late.
   */
  function service() {
    // `rows` has what was created, and `shown` what a search can find already. A duplicate would
    // appear as a second entry in `rows`.
    const rows: string[] = [];
    const network = { answer: (row: string): Promise<string> => Promise.resolve(row), isDown: false, lag: 0 };
    const shown = new Set<string>();
    const add = (row: string) => {
      rows.push(row);
      setTimeout(() => shown.add(row), network.lag);
    };
    async function make(row: string) {
      const send = async () => {
        if (network.isDown) return cut();
        // The row is added before the answer, so an `answer` that rejects stands for a change that
        // was made but whose response was lost.
        add(row);
        return network.answer(row);
      };
      // The key depends only on the row, so a second `make` of the same row finds what `makeOnce`
      // remembered from the first. The `catch` is attached before the timers move, so a failure is
      // already handled when it comes.
      const end = makeOnce(`row ${row}`, send, async () => {
        if (network.isDown) return cut();
        return shown.has(row) ? row : undefined;
      }).catch(() => 'failed');
      // Goes past the end of the search, so the next `make` of this row looks just once before it
      // decides.
      await jest.advanceTimersByTimeAsync(2 * STALE_FOR_MS);
      return end;
    }
    return { rows, network, add, make };
  }

  // The search repeats every second. A row that appears after 1500 ms is missed at 0 and 1000 ms
  // and found at 2000 ms. With the longest lag, it is found because the search looks once more
  // when its time is up.
  test.each([0, 1500, STALE_FOR_MS])(
    'succeeds if only its response was lost, even if the record appears %d ms late',
    async (lag) => {
      const { rows, network, make } = service();
      Object.assign(network, { answer: cut, lag });
      expect(await make('a')).toBe('a');
      expect(rows).toEqual(['a']);
    },
  );

  test('is looked for before the next try, and isn’t sent again while the service can’t be reached', async () => {
    const { rows, network, add, make } = service();
    network.isDown = true;
    expect(await make('a')).toBe('failed');
    // Added directly, as if the service had received the request although the sender saw a
    // failure. The next `make` can't search, so it must fail without sending.
    add('a'); // The first request did arrive.
    expect(await make('a')).toBe('failed');
    network.isDown = false;
    expect(await make('a')).toBe('a');
    expect(rows).toEqual(['a']);
  });

  // Here the search works but finds nothing, which is what allows the second send.
  test('is sent again when the first try made nothing', async () => {
    const { rows, network, make } = service();
    network.isDown = true;
    expect(await make('a')).toBe('failed');
    network.isDown = false;
    expect(await make('a')).toBe('a');
    expect(rows).toEqual(['a']);
  });

  // Nothing advances the fake timers here, so the test would hang if `makeOnce` waited between
  // searches after a 503.
  test('fails at once, and can be sent again at once, when the service was too busy', async () => {
    const send = jest.fn().mockRejectedValueOnce(refusal(503)).mockResolvedValue('made');
    const make = () => makeOnce('busy', send, async () => undefined);
    await expect(make()).rejects.toThrow(ApiError);
    expect(await make()).toBe('made');
  });

  test('is looked for after a restart, if the app ended before the response came', async () => {
    noteSignedInUser('ann');
    const rows = ['old'];
    // `known` is copied at each call. The first copy has only "old", so "new" can be recognised
    // later as the lost result.
    const makeWith = (send: () => Promise<string>) =>
      makeOnceAcrossRestarts('page', send, async (_, known) => rows.find((row) => !known.includes(row)), [
        ...rows,
      ]);
    const isSent = new Promise<void>((resolve) => {
      void makeWith(() => {
        rows.push('new');
        resolve();
        // Never settles, like a request whose app ended before the response. The stored record of
        // the try therefore stays.
        return new Promise(() => {});
      });
    });
    await isSent;
    // Another user makes the same change on this device.
    noteSignedInUser('ben');
    // Records are kept by user, so Ben's call finds no earlier try and sends his own change.
    expect(await makeWith(async () => 'his')).toBe('his');
    noteSignedInUser('ann');
    const send = jest.fn().mockResolvedValue('newer');
    // Ann's stored try still has only "old" as known, so "new" is returned without sending. That
    // ends the try, and the next call sends again.
    expect(await makeWith(send)).toBe('new');
    expect(send).not.toHaveBeenCalled();
    expect(await makeWith(send)).toBe('newer');
  });
});

test.each([
  [new TypeError('Failed to fetch'), 2],
  [refusal(403), 1],
])('an idempotent change that fails with %p is sent %d times', async (error, times) => {
  const send = jest.fn().mockRejectedValueOnce(error).mockResolvedValue('made');
  // The refusal is swallowed because only the number of calls matters here.
  await makeSure(send).catch(() => {});
  expect(send).toHaveBeenCalledTimes(times);
});

test('work that can’t be started twice has begun if the second start is refused', async () => {
  const lost = () => jest.fn().mockRejectedValueOnce(new TypeError('Failed to fetch'));
  // The first response is lost and the repeat gets a 429, which counts as success because 429 is
  // in the list.
  await makeSure(lost().mockRejectedValue(refusal(429)), [429]);
  await expect(makeSure(lost().mockRejectedValue(refusal(403)), [429])).rejects.toThrow(ApiError);
  // Here the first try itself is refused, so nothing has begun and the same 429 is an error.
  await expect(makeSure(() => Promise.reject(refusal(429)), [429])).rejects.toThrow(ApiError);
});

test('deleting a record that no longer exists succeeds, and any other refusal is an error', async () => {
  await deletion(() => Promise.reject(refusal(404)));
  await expect(deletion(() => Promise.reject(refusal(403)))).rejects.toThrow(ApiError);
});
