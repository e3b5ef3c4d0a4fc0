import { keptRecords } from '@/services/kept';
import { asNumber } from '@/services/parse';
import { wait } from '@/services/timing';

/*
 * Some browsers run a page in the app's own process: its endless loop then stops the app as well, and would do so
 * each time that its chat is opened. So the device notes a page before it runs, and forgets it once it has answered
 * for a while. Until then the app renews the note each second. One that nobody renews any more tells of a page that has
 * taken the app down; any other, of one that is just starting in another tab. Firefox ends the loop as its tab is closed,
 * and the app wakes once more: it leaves the note as it is.
 */

const records = keptRecords('startingPage:', { days: 30 });
const RENEWAL_MS = 1000;
/** A tab in the background, or one that compiles a large page, renews its notes late. */
const SILENCE_MS = 5000;

/**
 * Null if the page never answered when it last ran, unless its user asks for it now. Otherwise it may run; the returned
 * function is told how that ended: the page has answered, or its user has left it before.
 */
export async function startPage(page: string, isAsked: boolean, signal: AbortSignal) {
  const note = records.at(page);
  for (let known = await note.read(); known && !isAsked; known = await note.read()) {
    const age = Date.now() - (asNumber(known.renewedAt) ?? 0);
    // A clock that was set back counts too.
    if (Math.abs(age) > SILENCE_MS) return null;
    await wait(RENEWAL_MS, signal);
  }

  let renewedAt = Date.now();
  const hasStopped = () => Date.now() - renewedAt > SILENCE_MS;
  const renew = () => {
    renewedAt = Date.now();
    return note.write({ renewedAt });
  };
  await renew();
  const timer = setInterval(() => hasStopped() || renew(), RENEWAL_MS);
  let isOver = false;
  return (end: 'answered' | 'left') => {
    if (isOver) return;
    clearInterval(timer);
    if (end === 'left' && hasStopped()) return;
    isOver = true;
    void note.remove();
  };
}
