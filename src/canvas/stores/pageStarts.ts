import { deviceRecords } from '@/services/deviceRecords';
import { asNumber } from '@/services/parse';
import { wait } from '@/services/timing';

/*
 * Keeps a document's page from freezing the app twice: some browsers run it in the app's own process, where an endless
 * loop also stops the app. While a page starts, the app renews a note on the device every second, and deletes it once
 * the page has responded for a while or the user has left it. The next start reads it:
 * - no note: the page may run.
 * - a fresh note: the page is just starting in another tab, so this one waits.
 * - an old note: the page has frozen the app, and only runs if the user asks for it.
 */

const records = deviceRecords('startingPage:', { days: 30 });
const RENEWAL_MS = 1000;
/** From this age on, a note is old. Tabs in the background or with a large page renew theirs late. */
const STALE_AFTER_MS = 5000;

/**
 * Returns null for a page that has frozen the app, unless the user asks for it (`isAsked`). Otherwise returns a
 * function to call when the page has responded or the user has left it.
 */
export async function startPage(pageDigest: string, isAsked: boolean, signal: AbortSignal) {
  const note = records.at(pageDigest);
  for (let earlier = await note.read(); earlier && !isAsked; earlier = await note.read()) {
    const age = Date.now() - (asNumber(earlier.renewedAt) ?? 0);
    // Negative if the clock was set back.
    if (Math.abs(age) > STALE_AFTER_MS) return null;
    await wait(RENEWAL_MS, signal);
  }

  let renewedAt = Date.now();
  const wasFrozen = () => Date.now() - renewedAt > STALE_AFTER_MS;
  const renew = () => {
    renewedAt = Date.now();
    return note.write({ renewedAt });
  };
  await renew();
  // When a frozen tab is closed, Firefox stops the loop, and the app runs for another moment. The old note has to stay.
  const timer = setInterval(() => wasFrozen() || renew(), RENEWAL_MS);
  let isOver = false;
  return (end: 'answered' | 'left') => {
    if (isOver) return;
    clearInterval(timer);
    if (end === 'left' && wasFrozen()) return;
    isOver = true;
    void note.remove();
  };
}
