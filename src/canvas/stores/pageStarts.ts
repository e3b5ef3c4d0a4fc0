import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asTexts, parseJson } from '@/services/parse';
import { createTaskQueue } from '@/services/taskQueue';

/*
 * Some browsers run a page in the app's own process: its endless loop then stops the app as well, and would do so
 * each time that its chat is opened. So the device notes a page before it runs, and forgets it once it has answered
 * for a while. A note that is still there tells of a page that has taken the app down.
 */

const KEY = 'marrowtide-starting-pages';
const MOST_NOTES = 20;

const inOrder = createTaskQueue();
const readNotes = async () => asTexts(parseJson(await keyValueStore.getItem(KEY)));

async function write(notes: string[]) {
  if (notes.length > 0) await keyValueStore.setItem(KEY, JSON.stringify(notes.slice(-MOST_NOTES)));
  else await keyValueStore.removeItem(KEY);
}

/** False if the page never answered when it last ran, unless its user asks for it now. */
export const notePageStart = (page: string, isAsked: boolean) =>
  inOrder(async () => {
    const notes = await readNotes();
    if (notes.includes(page)) return isAsked;
    await write([...notes, page]);
    return true;
  }).catch(() => true);

export const forgetPageStart = (page: string) =>
  inOrder(async () => {
    const notes = await readNotes();
    if (notes.includes(page)) await write(notes.filter((note) => note !== page));
  }).catch(() => {});
