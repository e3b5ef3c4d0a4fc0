import { subscribeReachability } from '@/services/device/network/reachability';
import { onForegroundChange } from '@/services/device/system/foreground';
import { setRequestUiLocale } from '@/services/requests';
import { stopAll } from '@/services/watchStores';
import { DEFAULT_UI_LOCALE, type VisibleUiLocale } from '../locales';
import { shownLocale } from '../shownLocale';
import { isLanguageReady, loadLanguage } from './languagePacks';

let wantedLocale: VisibleUiLocale = DEFAULT_UI_LOCALE;

/**
 * Switches requests to the new language at once. The screen follows when all texts have loaded. If they can't be
 * fetched, it keeps its language.
 */
export function switchLanguage(locale: VisibleUiLocale) {
  wantedLocale = locale;
  setRequestUiLocale(locale);
  if (isLanguageReady(locale)) {
    shownLocale.set(locale);
    return;
  }
  loadLanguage(locale).then(
    () => wantedLocale === locale && shownLocale.set(locale),
    (error) => console.warn(`The texts for "${locale}" could not be loaded:`, error),
  );
}

/** Fetches missing texts again whenever the connection or the user returns. Returns a function that stops this. */
export function keepRetryingLanguage() {
  const retry = () => {
    if (!isLanguageReady(wantedLocale)) switchLanguage(wantedLocale);
  };
  return stopAll([onForegroundChange(retry), subscribeReachability(retry)]);
}
