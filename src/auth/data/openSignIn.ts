import { onChangeInOtherTab } from '@/services/device/storage/otherTabs';
import { secureStore } from '@/services/device/storage/secureStore';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { asNumber, asRecord, asText, parseJson } from '@/services/parse';
import { isRegionId, type RegionId } from '@/services/session/regions';
import { stopAll } from '@/services/watchStores';

/**
 * Any page and any app can open our redirect address with tokens of its own, and so put this device
 * into a foreign account. A redirect therefore counts only while a sign-in that began here is open,
 * and only once. The mark lies in the secure store because the system may end the app behind the browser.
 */
type OpenSignIn = { region: RegionId; until: number };

const STORAGE_KEY = 'marrowtide_open_sign_in';
const OPEN_FOR_MS = 15 * 60_000;

/** Undefined until the store has been asked. Held here too, so that two links can't both use the mark. */
let latest: Promise<OpenSignIn | null> | undefined;

export async function openSignIn(region: RegionId) {
  const mark = { region, until: Date.now() + OPEN_FOR_MS };
  latest = Promise.resolve(mark);
  await secureStore
    .setItem(STORAGE_KEY, JSON.stringify(mark))
    .catch((error) => console.warn('[Auth] Only this run knows of the open sign-in:', error));
}

/** The region of the sign-in that was open until now, or null. */
export async function closeSignIn(): Promise<RegionId | null> {
  const reading = latest ?? readMark();
  latest = Promise.resolve(null);
  const mark = await reading;
  await secureStore.deleteItem(STORAGE_KEY).catch(() => {});
  return mark && mark.until > Date.now() ? mark.region : null;
}

/** With which a provider sent a browser back while no page of the app was there: public/signed-in.html notes it. */
export const missedRedirect = async () => asText((await readStore()).redirect);

/**
 * Tells of one that comes while the app is open: its page was loaded anew behind the provider's, which now finds nobody
 * who waits. Only the page that the user looks at takes it, since a redirect counts once.
 */
export function onMissedRedirect(listener: (redirect: string) => void) {
  const look = async () => {
    const redirect = isInForeground() && (await missedRedirect());
    if (redirect) listener(redirect);
  };
  return stopAll([onForegroundChange(look), onChangeInOtherTab(STORAGE_KEY, look)]);
}

const readStore = async () => asRecord(parseJson(await secureStore.getItem(STORAGE_KEY).catch(() => null)));

async function readMark(): Promise<OpenSignIn | null> {
  const stored = await readStore();
  const until = asNumber(stored.until);
  return isRegionId(stored.region) && until !== null ? { region: stored.region, until } : null;
}
