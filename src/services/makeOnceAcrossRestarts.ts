import { deviceRecords } from './deviceRecords';
import { makeOnce, mayHaveActed } from './makeOnce';
import { asNumber, asTexts } from './parse';
import { earliestFor } from './session/serviceClock';
import { signedInUserId } from './session/userChange';
import { digest } from './textDigest';

const begunChanges = deviceRecords('marrowtide:begun:', { days: 3 });
const recordOf = (key: string) => begunChanges.at(`${signedInUserId()} ${digest(key)}`);

/**
 * Like `makeOnce`, for a form that is restored after a restart. If the app ended before the response came, the next try
 * first looks for what the earlier one has created. `find` receives the earliest time of that, by the service's clock,
 * and the ids of the records that existed before (`known`). `key` must contain everything that `find` compares.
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
    // Given the time of an earlier try, `makeOnce` first looks for its result.
    const result = await makeOnce(key, send, findResult, storedTry ? firstTry.sentAt : undefined);
    void record.remove();
    return result;
  } catch (error) {
    // After a clear refusal there is nothing to look for, unless there was an earlier try.
    if (!storedTry && !mayHaveActed(error)) void record.remove();
    throw error;
  }
}

/** Returns what an earlier try has created, if its response was lost. Sends nothing, because `send` is empty. */
export const findLostResult = async <Result>(
  key: string,
  find: (earliest: number, known: string[]) => Promise<Result | undefined>,
): Promise<Result | undefined> =>
  (await recordOf(key).read()) ? makeOnceAcrossRestarts(key, async () => undefined, find) : undefined;
