import { ApiError } from './apiErrors';
import { deletion, makeOnce, makeSure, mayHaveActed } from './makeOnce';
import { requestCancelled } from './requests';
import { LAG_MS } from './writeMemory';

const refusal = (status: number) =>
  new ApiError('', { status, text: '', body: {}, code: 'CODE', error: null });

test.each([
  [new TypeError('Failed to fetch'), true],
  [refusal(503), true],
  [refusal(429), false],
  [refusal(409), false],
  [{ message: 'duplicate key', code: '23505' }, false],
  [{ message: 'TypeError: fetch failed', code: '' }, true],
  [requestCancelled(), false],
])('%p leaves it open whether the service has acted: %p', (error, isOpen) => {
  expect(mayHaveActed(error)).toBe(isOpen);
});

describe('a change that must not be made twice', () => {
  /** A service that makes one row a request, and may lose its answer or be out of reach. */
  function service() {
    const rows: string[] = [];
    const line = { losesAnswer: false, isDown: false };
    const cut = () => Promise.reject(new TypeError('Failed to fetch'));
    return {
      rows,
      line,
      make: (row: string) =>
        makeOnce(
          `row ${row}`,
          async () => {
            if (line.isDown) return cut();
            rows.push(row);
            return line.losesAnswer ? cut() : row;
          },
          async () => (line.isDown ? cut() : rows.find((made) => made === row)),
        ),
    };
  }

  test('is known to be made when only its answer was lost', async () => {
    const { rows, line, make } = service();
    line.losesAnswer = true;
    expect(await make('a')).toBe('a');
    expect(rows).toEqual(['a']);
  });

  test('is asked for before the next try, and not sent while the service is out of reach', async () => {
    const { rows, line, make } = service();
    line.isDown = true;
    await expect(make('a')).rejects.toThrow();
    rows.push('a'); // The first request did arrive.
    await expect(make('a')).rejects.toThrow();
    line.isDown = false;
    expect(await make('a')).toBe('a');
    expect(rows).toEqual(['a']);
  });

  test('is found once the service shows it', async () => {
    jest.useFakeTimers();
    const { rows, line, make } = service();
    line.isDown = true;
    await expect(make('late')).rejects.toThrow();
    line.isDown = false;
    const second = make('late');
    await jest.advanceTimersByTimeAsync(1500);
    rows.push('late');
    await jest.advanceTimersByTimeAsync(LAG_MS);
    expect(await second).toBe('late');
    expect(rows).toEqual(['late']);
    jest.useRealTimers();
  });

  test('goes out again when the first try made nothing', async () => {
    const { rows, line, make } = service();
    line.isDown = true;
    await expect(make('a')).rejects.toThrow();
    line.isDown = false;
    expect(await make('a')).toBe('a');
    expect(rows).toEqual(['a']);
  });
});

test.each([
  [new TypeError('Failed to fetch'), 2],
  [refusal(403), 1],
])('a change that may be made twice meets %p, and goes out %d times', async (error, times) => {
  const send = jest.fn().mockRejectedValueOnce(error).mockResolvedValue('made');
  await makeSure(send).catch(() => {});
  expect(send).toHaveBeenCalledTimes(times);
});

test('work that can’t start twice in a row has begun when its repeated start is refused', async () => {
  const lost = () => jest.fn().mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await makeSure(lost().mockRejectedValue(refusal(429)), [429]);
  await expect(makeSure(lost().mockRejectedValue(refusal(403)), [429])).rejects.toThrow(ApiError);
  await expect(makeSure(() => Promise.reject(refusal(429)), [429])).rejects.toThrow(ApiError);
});

test('deleting what is gone already is done; other refusals fail', async () => {
  await deletion(() => Promise.reject(refusal(404)));
  await expect(deletion(() => Promise.reject(refusal(403)))).rejects.toThrow(ApiError);
});
