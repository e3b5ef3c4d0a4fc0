import { hasStatus } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { noteMadeIn } from './justMade';
import { isRecord } from './parse';
import { isRequestCancelled } from './requests';
import { onUserChange } from './session/userChange';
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

/** Changes whose answer was lost: how to ask the service about each, and since when. */
const inDoubt = new Map<string, { find: () => Promise<unknown>; since: number }>();
onUserChange(() => inDoubt.clear());

/**
 * Makes a change that must not be made twice, such as a new record. After a lost answer, and before the
 * next try, `find` asks the service for what the first try may have made; it gives undefined where there
 * is nothing. It knows it by what was sent, and asks the user where nothing tells (`meetings/data/newMeetings`).
 * `key` names the change together with its content.
 */
export async function makeOnce<Result>(
  key: string,
  send: () => Promise<Result>,
  find: () => Promise<Result | undefined>,
): Promise<Result> {
  const doubt = inDoubt.get(key);
  if (doubt) {
    // Fails while the service can't be asked: without its word nothing goes out again.
    const earlier = (await findLate(doubt)) as Result | undefined;
    inDoubt.delete(key);
    if (earlier !== undefined) return noted(earlier);
  }

  try {
    return noted(await send());
  } catch (error) {
    if (!mayHaveActed(error)) throw error;
    inDoubt.set(key, { find: doubt?.find ?? find, since: Date.now() });
    const made = await find().catch(() => undefined);
    if (made === undefined) throw error;
    inDoubt.delete(key);
    return noted(made);
  }
}

function noted<Result>(made: Result) {
  noteMadeIn(made);
  return made;
}

/** What isn't there yet may still come up: the service is asked once more when it has had its time. */
async function findLate({ find, since }: { find: () => Promise<unknown>; since: number }) {
  const found = await find();
  const rest = since + LAG_MS - Date.now();
  if (found !== undefined || rest <= 0) return found;
  await wait(rest);
  return find();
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
