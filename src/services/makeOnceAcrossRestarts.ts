import { deviceRecords } from './deviceRecords';
import { makeOnce, mayHaveActed } from './makeOnce';
import { asNumber, asTexts } from './parse';
import { earliestFor } from './session/serviceClock';
import { signedInUserId } from './session/userChange';
import { digest } from './textDigest';

const begunChanges = deviceRecords('marrowtide:begun:', { days: 3 });
const recordOf = (key: string) => begunChanges.at(`${signedInUserId()} ${digest(key)}`);

/**
 * Makes a change only once, even if the app ends before the response comes. When the user sends the restored form
 * again, this first looks for what the earlier try has created.
 * - `key` must contain everything that `find` compares.
 * - `known` has the ids of the records from before the first try.
 * - `find` looks for another record, created at `earliest` or later by the service's clock.
 */
export async function makeOnceAcrossRestarts<Result>(
  key: string,
  send: () => Promise<Result>,
  find: (earliest: number, known: string[]) => Promise<Result | undefined>,
  known: string[] = [],
): Promise<Result> {
  const record = recordOf(key);
  const storedTry = await record.read();
  const firstTry = storedTry
    ? { sentAt: asNumber(storedTry.sentAt) ?? 0, known: asTexts(storedTry.known) }
    : { sentAt: Date.now(), known };
  if (!storedTry) await record.write(firstTry);
  const findResult = async () => find(await earliestFor(firstTry.sentAt), firstTry.known);
  try {
    const result = await makeOnce(key, send, findResult, storedTry ? firstTry.sentAt : undefined);
    void record.remove();
    return result;
  } catch (error) {
    // After a clear refusal there is nothing to look for, unless there was an earlier try.
    if (!storedTry && !mayHaveActed(error)) void record.remove();
    throw error;
  }
}

/** Returns what an earlier try has created, if its response was lost. Creates nothing. */
export const findLostResult = async <Result>(
  key: string,
  find: (earliest: number, known: string[]) => Promise<Result | undefined>,
): Promise<Result | undefined> =>
  (await recordOf(key).read()) ? makeOnceAcrossRestarts(key, async () => undefined, find) : undefined;
