import { hasStatus } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { noteMadeIn } from './justMade';
import { keptRecords } from './kept';
import { asNumber, asTexts, isRecord } from './parse';
import { isRequestCancelled } from './requests';
import { earliestFor } from './session/serviceClock';
import { onUserChange, untilUserChange } from './session/userChange';
import { digest } from './textDigest';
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

/** Those that went out `isKept`, until there is an answer: the app may have ended before. */
const begun = keptRecords('marrowtide:begun:', { days: 3 });

type Keeping = {
  /** For what a form sends that comes back after a restart: the next try then looks for it first, too. */
  isKept?: boolean;
  /** The ids of what was there before the first try. */
  known?: string[];
};

const statusOf = (error: unknown) => (isRecord(error) ? (error.httpStatus ?? error.status) : undefined);

/**
 * Makes a change that must not be made twice, such as a new record. After a lost answer, and before the
 * next try, `find` asks the service for what the first try may have made; it gives undefined where there
 * is nothing yet, and is then asked again for some seconds. It knows it by what was sent, and asks the user where
 * nothing tells (`meetings/data/newMeetings`). It gets the earliest time that the service can have noted for the first
 * try, and what was `known` then. `key` names the change together with its content, or with as much of it as `find` goes
 * by.
 */
export async function makeOnce<Result>(
  key: string,
  send: () => Promise<Result>,
  find: (earliest: number, known: string[]) => Promise<Result | undefined>,
  { isKept = false, known = [] }: Keeping = {},
): Promise<Result> {
  const record = isKept ? begun.at(digest(key)) : null;
  const left = await record?.read();
  const first = left
    ? { sentAt: asNumber(left.sentAt) ?? 0, known: asTexts(left.known) }
    : { sentAt: Date.now(), known };
  const look = async () => find(await earliestFor(first.sentAt), first.known);
  let doubt = inDoubt.get(key);
  // The device's clock may have been set back since.
  if (left) doubt = { find: look, until: doubt?.until ?? Math.min(first.sentAt, Date.now()) + LAG_MS };

  function settle() {
    inDoubt.delete(key);
    void record?.remove();
  }
  function end(made: Result) {
    settle();
    noteMadeIn(typeof made === 'string' ? { id: made } : made);
    return made;
  }

  if (doubt) {
    // Fails while the service can't be asked: without its word nothing goes out again.
    const earlier = (await lookFor(doubt)) as Result | undefined;
    if (earlier !== undefined) return end(earlier);
    inDoubt.delete(key);
  }
  if (!left) await record?.write(first);

  try {
    return end(await send());
  } catch (error) {
    if (!mayHaveActed(error)) {
      settle();
      throw error;
    }
    const status = statusOf(error);
    // A service that is too busy has begun nothing.
    const until = status === 503 ? 0 : Date.now() + LAG_MS;
    const newDoubt = { find: doubt?.find ?? look, until };
    inDoubt.set(key, newDoubt);
    // It has said itself that it failed: the user hears of it at once.
    const made = await (status === 500 ? look() : lookFor(newDoubt)).catch(() => undefined);
    if (made === undefined) throw error;
    return end(made as Result);
  }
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
