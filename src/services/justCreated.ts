/**
 * The service may need a few seconds to find a record that it has just created. So this remembers new records, and
 * retries a 404 for them.
 */

import { keyValueStore } from './device/storage/keyValueStore';
import { asNumber, asRecord, asText, parseJson } from './parse';
import { wait } from './timing';
import { isRecent, writeMemory } from './writeMemory';

const KEY = 'just-made';
const PAUSE_MS = 500;

/** When each new record was created, by id. Also stored on the device for other tabs. 0 marks a deleted record. */
const createdAt = new Map<string, number>();

async function mergeStoredTimes() {
  const stored = await keyValueStore.getItem(KEY).catch(() => null);
  for (const [id, time] of Object.entries(asRecord(parseJson(stored)))) {
    const [storedTime, knownTime] = [asNumber(time) ?? 0, createdAt.get(id)];
    // Another tab may know a later time, but 0 stays.
    if (knownTime === undefined || (knownTime > 0 && knownTime < storedTime)) createdAt.set(id, storedTime);
  }
}

async function storeTimes() {
  await mergeStoredTimes();
  for (const [id, at] of createdAt) if (!isRecent(at)) createdAt.delete(id);
  await keyValueStore.setItem(KEY, JSON.stringify(Object.fromEntries(createdAt))).catch(() => {});
}

export function noteCreatedRecord(id: string) {
  createdAt.set(id, Date.now());
  void storeTimes();
}

/** Whether the record was created in the last few seconds, also in another tab. */
export async function wasJustCreated(id: string) {
  await mergeStoredTimes();
  return isRecent(createdAt.get(id) ?? 0);
}

const ID_NAMES = ['id', 'chatId', 'documentId'];

/** Notes the records in the response to a change. */
export function noteCreatedRecordsIn(body: unknown) {
  for (const record of [body, ...Object.values(asRecord(body))])
    for (const name of ID_NAMES) {
      const id = asText(asRecord(record)[name]);
      if (id) noteCreatedRecord(id);
    }
}

/** Supabase's table API reports a missing row with 406. */
const NOT_FOUND_STATUSES = [404, 406];

export async function retryWhileNotFound(
  { url, method = 'GET', signal }: { url: string; method?: string; signal?: AbortSignal | null },
  send: () => Promise<Response>,
): Promise<Response> {
  const idsInUrl = url.split(/[^\w-]+/);
  const isInUrl = (id: string) => idsInUrl.includes(id);
  const isAboutNewRecord = () => [...createdAt].some(([id, at]) => isInUrl(id) && isRecent(at));
  for (;;) {
    const response = await send();
    if (method === 'DELETE' && response.ok) {
      // An id in the middle of the address isn't that of the deleted record.
      for (const id of createdAt.keys()) if (url.endsWith(id)) createdAt.set(id, 0);
      void storeTimes();
      return response;
    }
    if (!NOT_FOUND_STATUSES.includes(response.status)) return response;
    await mergeStoredTimes();
    // Another device may have created the record. The cached data then shows that it is new.
    if (!isAboutNewRecord() && !(await writeMemory.isJustCreated?.(idsInUrl))) return response;
    await wait(PAUSE_MS, signal ?? undefined);
  }
}
