import { onChangeInOtherTab } from '@/services/device/storage/otherTabs';
import { secureStore } from '@/services/device/storage/secureStore';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { asNumber, asRecord, asText, parseJson } from '@/services/parse';
import { isRegionId, type RegionId } from '@/services/session/regions';
import { stopAll } from '@/services/watchStores';

/**
 * Marks that a sign-in has begun on this device. A provider's redirect counts only while this marker exists, and only
 * once: otherwise any page could sign this device in to a foreign account. The secure store keeps the marker, as the
 * system may end the app while the browser is open.
 */
type OpenSignIn = { region: RegionId; until: number };

const STORAGE_KEY = 'marrowtide_open_sign_in';
const OPEN_FOR_MS = 15 * 60_000;

/**
 * The marker in memory, which `clearOpenSignIn` removes at once, so that two links can't both use it. While it is
 * undefined, the stored marker counts.
 */
let cachedMarker: Promise<OpenSignIn | null> | undefined;

export async function markSignInOpen(region: RegionId) {
  const marker = { region, until: Date.now() + OPEN_FOR_MS };
  cachedMarker = Promise.resolve(marker);
  await secureStore
    .setItem(STORAGE_KEY, JSON.stringify(marker))
    .catch((error) => console.warn('[Auth] Only this run knows of the open sign-in:', error));
}

/** Ends the open sign-in. Returns its region, or null if none was open. */
export async function clearOpenSignIn(): Promise<RegionId | null> {
  const reading = cachedMarker ?? readMarker();
  cachedMarker = Promise.resolve(null);
  const marker = await reading;
  await secureStore.deleteItem(STORAGE_KEY).catch(() => {});
  return marker && marker.until > Date.now() ? marker.region : null;
}

/**
 * If the browser reloads the app's page during a sign-in, the app misses the redirect. So public/signed-in.html also
 * adds it to the stored marker. Returns that redirect.
 */
export const readMissedRedirect = async () => asText((await readStore()).redirect);

/** Calls `listener` with such a redirect. Only the visible page does this, since a redirect counts once. */
export function onMissedRedirect(listener: (redirect: string) => void) {
  const checkRedirect = async () => {
    const redirect = isInForeground() && (await readMissedRedirect());
    if (redirect) listener(redirect);
  };
  return stopAll([onForegroundChange(checkRedirect), onChangeInOtherTab(STORAGE_KEY, checkRedirect)]);
}

const readStore = async () => asRecord(parseJson(await secureStore.getItem(STORAGE_KEY).catch(() => null)));

async function readMarker(): Promise<OpenSignIn | null> {
  const stored = await readStore();
  const until = asNumber(stored.until);
  return isRegionId(stored.region) && until !== null ? { region: stored.region, until } : null;
}
