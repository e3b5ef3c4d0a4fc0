/*
 * Repeats a delete request until the service has nothing left to delete. Steps and rate limits
 * wait as long as `retryAfterMs` says, while lost responses and server errors wait longer each
 * time. A success or a 404 ends the loop, and any other response throws. Both counters belong to
 * one call, so each deletion starts afresh.
 */
import { readRefusal, throwApiError } from '@/services/apiErrors';
import { wait } from '@/services/timing';

const MAX_FAILURES = 6;
const MAX_RATE_LIMITS = 20;

function retryAfterMs({ headers }: Response) {
  // `Number('')` is 0, so an empty header is turned into NaN to get the default of 1000 ms. A date
  // gets it, too.
  const seconds = Number(headers.get('Retry-After')?.trim() || Number.NaN);
  return Number.isFinite(seconds) && seconds >= 0 ? Math.max(Math.ceil(seconds * 1000), 250) : 1000;
}

/**
 * The service deletes a large context in steps and responds to each with 202, so the request is repeated until nothing
 * is left.
 */
export async function deleteContextUntilComplete(send: () => Promise<Response>) {
  let failures = 0;
  let rateLimits = 0;
  // Waits 750, 1500, 3000, 6000 and 12,000 ms, then stays at 12,000.
  const waitAfterFailure = () => wait(Math.min(750 * 2 ** failures++, 12_000));

  while (true) {
    const response = await send().catch((error) => {
      if (failures >= MAX_FAILURES) throw error;
    });
    // Counts only rate limits in a row: 20 are waited out, and the 21st throws.
    rateLimits = response?.status === 429 ? rateLimits + 1 : 0;

    if (!response || (response.status >= 500 && failures < MAX_FAILURES)) {
      await waitAfterFailure();
    } else if (response.status === 202) {
      const { pending, deletedRows } = (await readRefusal(response)).body;
      // Without progress, the loop would never end.
      if (pending !== true || !Number.isSafeInteger(deletedRows) || Number(deletedRows) < 1) {
        throw new Error('Context deletion returned invalid continuation progress');
      }
      failures = 0;
      await wait(retryAfterMs(response));
    } else if (response.status === 429 && rateLimits <= MAX_RATE_LIMITS) {
      await wait(retryAfterMs(response));
    } else if (response.ok || response.status === 404) {
      // A 404 is a success, too, as an earlier request may have finished the deletion although its
      // response was lost.
      return;
    } else {
      throwApiError(await readRefusal(response), 'Failed to delete context');
    }
  }
}
