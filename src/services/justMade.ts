import { keyValueStore } from './device/storage/keyValueStore';
import { asNumber, asRecord, asText, parseJson } from './parse';
import { wait } from './timing';
import { isRecent, writeMemory } from './writeMemory';

const KEY = 'just-made';
const PAUSE_MS = 500;

/** The ids of what was made here a moment ago, with the time. The device keeps them: for other tabs, and a new page. */
const made = new Map<string, number>();

async function restore() {
  const stored = await keyValueStore.getItem(KEY).catch(() => null);
  for (const [id, time] of Object.entries(asRecord(parseJson(stored)))) {
    const [at, known] = [asNumber(time) ?? 0, made.get(id)];
    // Another tab may have made it anew. What was deleted here stays so.
    if (known === undefined || (known > 0 && known < at)) made.set(id, at);
  }
}

async function keep() {
  await restore();
  for (const [id, at] of made) if (!isRecent(at)) made.delete(id);
  await keyValueStore.setItem(KEY, JSON.stringify(Object.fromEntries(made))).catch(() => {});
}

/** The service has just made a record of this id, and may not find it yet. */
export function noteMade(id: string) {
  made.set(id, Date.now());
  void keep();
}

/** Also on the page before this one, or in another tab. */
export async function isJustMade(id: string) {
  await restore();
  return isRecent(made.get(id) ?? 0);
}

const ID_NAMES = ['id', 'chatId', 'documentId'];

/** For the answer to a change: it names what was made itself, or holds it. */
export function noteMadeIn(answer: unknown) {
  for (const record of [answer, ...Object.values(asRecord(answer))])
    for (const name of ID_NAMES) {
      const id = asText(asRecord(record)[name]);
      if (id) noteMade(id);
    }
}

/** The table interface answers 406 where a single row isn't there. */
const NOT_FOUND = [404, 406];

/**
 * What was made a moment ago is late, not gone: a request about it that finds nothing is sent again until the service
 * has had its time.
 */
export async function untilFound(
  { url, method = 'GET', signal }: { url: string; method?: string; signal?: AbortSignal | null },
  send: () => Promise<Response>,
): Promise<Response> {
  const names = url.split(/[^\w-]+/);
  const isAbout = (id: string) => names.includes(id);
  const mayBeLate = () => [...made].some(([id, at]) => isAbout(id) && isRecent(at));
  for (;;) {
    const response = await send();
    if (method === 'DELETE' && response.ok) {
      for (const id of made.keys()) if (url.endsWith(id)) made.set(id, 0);
      void keep();
      return response;
    }
    if (!NOT_FOUND.includes(response.status)) return response;
    await restore();
    if (!mayBeLate() && !(await writeMemory.isNew?.(names))) return response;
    await wait(PAUSE_MS, signal ?? undefined);
  }
}
