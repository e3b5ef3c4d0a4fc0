// Sends changes whose response may get lost. `makeOnce` looks for the result before it sends the change again.
// `makeSure` and `deletion` just send it again.

import { hasStatus } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { noteCreatedRecordsIn } from './justCreated';
import { isRecord } from './parse';
import { isRequestCancelled } from './requests';
import { onUserChange, untilUserChange } from './session/userChange';
import { wait } from './timing';
import { STALE_FOR_MS } from './writeMemory';

/**
 * Whether the service may have made the change although the request failed: there was no response, or one that doesn't
 * rule it out, such as a proxy's 502. Always false for a cancelled request.
 */
export function mayHaveActed(error: unknown): boolean {
  if (isRequestCancelled(error) || error instanceof NotAuthenticatedError) return false;
  // The app's errors have an `httpStatus`, those of Supabase a `status`.
  const { httpStatus, status = httpStatus, code } = isRecord(error) ? error : {};
  if (typeof status === 'number' && status > 0) return status === 408 || status >= 500;
  // The errors of Supabase's table client have a code and no status.
  return !(typeof code === 'string' && code);
}

/**
 * A change whose response was lost. Its result may appear only after `STALE_FOR_MS`, so `find` looks for it until then
 * (`until`).
 */
type LostResponse = { find: () => Promise<unknown>; until: number };

const lostResponses = new Map<string, LostResponse>();
onUserChange(() => lostResponses.clear());

const statusOf = (error: unknown) => (isRecord(error) ? (error.httpStatus ?? error.status) : undefined);

/**
 * Makes a change that must not be made twice, such as creating a record.
 * If its response is lost, `find` looks for the new record for a few seconds. If that fails, this throws, and the next
 * call with the same `key` looks again first. `find` must recognise the record by what was sent, or ask the user.
 * `earlierTryAt` is when the app sent the change before it was restarted (see `makeOnceAcrossRestarts`).
 */
export async function makeOnce<Result>(
  key: string,
  send: () => Promise<Result>,
  find: () => Promise<Result | undefined>,
  earlierTryAt?: number,
): Promise<Result> {
  let lostResponse = lostResponses.get(key);
  // `earlierTryAt` is in the future if the device's clock was set back since.
  if (earlierTryAt)
    lostResponse = { find, until: lostResponse?.until ?? Math.min(earlierTryAt, Date.now()) + STALE_FOR_MS };
  if (lostResponse) {
    // Throws if the service can't be reached, so nothing is sent until it is clear what the first try did.
    const earlierResult = (await findWithRetries(lostResponse)) as Result | undefined;
    lostResponses.delete(key);
    if (earlierResult !== undefined) return noteCreated(earlierResult);
  }

  try {
    return noteCreated(await send());
  } catch (error) {
    if (!mayHaveActed(error)) throw error;
    const status = statusOf(error);
    // With a 503, the service hasn't begun the change, so `find` isn't repeated. With a 500, it has reported a
    // failure itself, so `find` is repeated only before the next try.
    const until = status === 503 ? 0 : Date.now() + STALE_FOR_MS;
    // Keeps the first try's `find`, as a later one may leave out records from before its own try, such as the lost one.
    const newLostResponse = { find: lostResponse?.find ?? find, until };
    lostResponses.set(key, newLostResponse);
    const result = await (status === 500 ? find() : findWithRetries(newLostResponse)).catch(() => undefined);
    if (result === undefined) throw error;
    lostResponses.delete(key);
    return noteCreated(result as Result);
  }
}

/** The service may not find the new record yet, so a 404 for it is retried. */
function noteCreated<Result>(result: Result) {
  noteCreatedRecordsIn(typeof result === 'string' ? { id: result } : result);
  return result;
}

const FIND_INTERVAL_MS = 1000;

async function findWithRetries({ find, until }: LostResponse) {
  for (;;) {
    const isLast = Date.now() >= until;
    const found = await find();
    if (found !== undefined || isLast) return found;
    await wait(FIND_INTERVAL_MS, untilUserChange());
  }
}

/** Makes an idempotent change, such as setting a field to a new value. */
export function makeSure<Result>(send: () => Promise<Result>): Promise<Result>;
/**
 * For work that can't be started again while it runs, such as a sync. If the second try is refused with one of these
 * statuses, the first one has worked.
 */
export function makeSure(send: () => Promise<unknown>, refusesRepeat: number[]): Promise<unknown>;
export function makeSure(send: () => Promise<unknown>, refusesRepeat: number[] = []) {
  return send().catch((error) => {
    if (!mayHaveActed(error)) throw error;
    return send().catch((refusal) => {
      if (!hasStatus(refusal, ...refusesRepeat)) throw refusal;
    });
  });
}

/** A 404 counts as success. */
export async function deletion(send: () => Promise<unknown>): Promise<void> {
  await makeSure(send).catch((error) => {
    if (!hasStatus(error, 404)) throw error;
  });
}
