import { hasStatus } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { noteMadeIn } from './justMade';
import { isRecord } from './parse';
import { isRequestCancelled } from './requests';
import { onUserChange, untilUserChange } from './session/userChange';
import { wait } from './timing';
import { LAG_MS } from './writeMemory';

/**
 * Whether the service may have acted although the request failed: no answer came, or one from something
 * that stands before the service.
 */
export function mayHaveActed(error: unknown): boolean {
  if (isRequestCancelled(error) || error instanceof NotAuthenticatedError) return false;
  const { httpStatus, status = httpStatus, code } = isRecord(error) ? error : {};
  if (typeof status === 'number' && status > 0) return status === 408 || status >= 500;
  // The platform's tables refuse with a code and no status.
  return !(typeof code === 'string' && code);
}

/** How to ask the service what it has made, and until when that may still come up. */
type Doubt = { find: () => Promise<unknown>; until: number };

/** Changes whose answer was lost. */
const inDoubt = new Map<string, Doubt>();
onUserChange(() => inDoubt.clear());

const statusOf = (error: unknown) => (isRecord(error) ? (error.httpStatus ?? error.status) : undefined);

/**
 * Makes a change that must not be made twice, such as a new record. After a lost answer, and before the
 * next try, `find` asks the service for what the first try may have made; it gives undefined where there
 * is nothing yet, and is then asked again for some seconds. It knows it by what was sent, and asks the user where
 * nothing tells (`meetings/data/newMeetings`). `key` names the change together with its content. `triedAt` is when an
 * earlier run of the app has sent it: `makeKept` knows.
 */
export async function makeOnce<Result>(
  key: string,
  send: () => Promise<Result>,
  find: () => Promise<Result | undefined>,
  triedAt?: number,
): Promise<Result> {
  let doubt = inDoubt.get(key);
  // The device's clock may have been set back since.
  if (triedAt) doubt = { find, until: doubt?.until ?? Math.min(triedAt, Date.now()) + LAG_MS };
  if (doubt) {
    // Fails while the service can't be asked: without its word nothing goes out again.
    const earlier = (await lookFor(doubt)) as Result | undefined;
    inDoubt.delete(key);
    if (earlier !== undefined) return noted(earlier);
  }

  try {
    return noted(await send());
  } catch (error) {
    if (!mayHaveActed(error)) throw error;
    const status = statusOf(error);
    // A service that is too busy has begun nothing.
    const until = status === 503 ? 0 : Date.now() + LAG_MS;
    const newDoubt = { find: doubt?.find ?? find, until };
    inDoubt.set(key, newDoubt);
    // It has said itself that it failed: the user hears of it at once.
    const made = await (status === 500 ? find() : lookFor(newDoubt)).catch(() => undefined);
    if (made === undefined) throw error;
    inDoubt.delete(key);
    return noted(made as Result);
  }
}

function noted<Result>(made: Result) {
  noteMadeIn(typeof made === 'string' ? { id: made } : made);
  return made;
}

const LOOK_AGAIN_MS = 1000;

/** What isn't there yet may still come up, until the service has had its time. */
async function lookFor({ find, until }: Doubt) {
  for (;;) {
    const isLast = Date.now() >= until;
    const found = await find();
    if (found !== undefined || isLast) return found;
    await wait(LOOK_AGAIN_MS, untilUserChange());
  }
}

/**
 * Makes a change that is the same made twice, such as a field's new value: where no answer came, it goes out
 * once more.
 */
export function makeSure<Result>(send: () => Promise<Result>): Promise<Result>;
/**
 * For work that the service doesn't start twice in a row, such as a sync: its refusal with one of these statuses,
 * met by the second try only, says that the first has arrived.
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

/** Makes sure of a deletion. One that finds nothing is done: an earlier try may have done it, unanswered. */
export async function deletion(send: () => Promise<unknown>): Promise<void> {
  await makeSure(send).catch((error) => {
    if (!hasStatus(error, 404)) throw error;
  });
}
