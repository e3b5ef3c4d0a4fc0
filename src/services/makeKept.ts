import { keptRecords } from './kept';
import { makeOnce, mayHaveActed } from './makeOnce';
import { asNumber, asTexts } from './parse';
import { earliestFor } from './session/serviceClock';
import { signedInUserId } from './session/userChange';
import { digest } from './textDigest';

/** What went out and wasn't answered yet. */
const begun = keptRecords('marrowtide:begun:', { days: 3 });
const recordOf = (key: string) => begun.at(`${signedInUserId()} ${digest(key)}`);

/**
 * `makeOnce` for what a form sends that comes back after a restart: the device notes that it has begun, and after an app
 * that ended before the answer the next try looks for it first. `find` gets the earliest time that the service can have
 * noted for the first try, and the ids of what was `known` then. `key` holds as much of the content as `find` goes by.
 */
export async function makeKept<Result>(
  key: string,
  send: () => Promise<Result>,
  find: (earliest: number, known: string[]) => Promise<Result | undefined>,
  known: string[] = [],
): Promise<Result> {
  const record = recordOf(key);
  const left = await record.read();
  const first = left
    ? { sentAt: asNumber(left.sentAt) ?? 0, known: asTexts(left.known) }
    : { sentAt: Date.now(), known };
  if (!left) await record.write(first);
  const look = async () => find(await earliestFor(first.sentAt), first.known);
  try {
    const made = await makeOnce(key, send, look, left ? first.sentAt : undefined);
    void record.remove();
    return made;
  } catch (error) {
    if (!left && !mayHaveActed(error)) void record.remove();
    throw error;
  }
}

/** What an earlier try has made whose answer was lost. Nothing is sent, and without such a try nothing is asked. */
export const findKept = async <Result>(
  key: string,
  find: (earliest: number, known: string[]) => Promise<Result | undefined>,
): Promise<Result | undefined> =>
  (await recordOf(key).read()) ? makeKept(key, async () => undefined, find) : undefined;
