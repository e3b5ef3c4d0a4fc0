/*
 * Makes a family and weight usable as a `fontFamily`, downloading it only if neither the device
 * nor the app has it. The hook asks `loadWebFont`, which shares one download among all callers
 * through a cache that outlives the components. The download fetches a stylesheet and registers
 * the font under a name built from family and weight.
 */
import { useEffect, useState } from 'react';
import { fontRequestHeaders, registerFont } from '@/services/device/screen/fonts';
import { fetchWithUiLocale, withRequestDeadline } from '@/services/requests';
import { settings } from '@/services/settings';
import { appFontName, systemFamily } from './fontCatalogue';

/** "skipped" means that the device or the app already has the font. */
type WebFont = { status: 'idle' | 'skipped' | 'loading' | 'loaded' | 'error'; loadedFamily?: string };

const DEADLINE_MS = 20_000;

/** By family and weight. `name` is set once the font can be used. */
const webFontCache = new Map<string, { download: Promise<string | undefined>; name?: string }>();
const keyOf = (family: string, weight: number) => `${family.toLowerCase()}:${weight}`;

async function fetchAndRegister(family: string, weight: number) {
  // "Work Sans" at 400 is requested as `Work+Sans:400` and registered below as `WorkSans_400`.
  const address = `${settings.brandKitFontHost}/css?family=${encodeURIComponent(family).replaceAll('%20', '+')}:${weight}&display=swap`;
  const stylesheet = await withRequestDeadline(async (signal) => {
    const response = await fetchWithUiLocale(address, { headers: fontRequestHeaders, signal });
    return response.ok ? response.text() : '';
  }, DEADLINE_MS);
  const name = `${family.replace(/\s+/g, '')}_${weight}`;
  return (await registerFont(name, stylesheet)) ? name : undefined;
}

/** After a failure, the next caller tries again. */
async function loadWebFont(family: string, weight: number) {
  const key = keyOf(family, weight);
  const entry = webFontCache.get(key) ?? {
    download: fetchAndRegister(family, weight).catch(() => undefined),
  };
  // Stored before the wait, so that callers who arrive during the download join it.
  webFontCache.set(key, entry);
  entry.name = await entry.download;
  // Several callers can wait for the same failed download. The comparison keeps a late one from
  // deleting the entry of a newer attempt.
  if (!entry.name && webFontCache.get(key) === entry) webFontCache.delete(key);
  return entry.name;
}

/** Makes a font available, if necessary by a download. Use `loadedFamily` as `fontFamily` once it is set. */
export function useGoogleFont(requested: string | undefined, weight = 400): WebFont {
  const family = requested?.trim() ?? '';
  const availableFamily = systemFamily(family) ?? appFontName(family, weight);
  const key = keyOf(family, weight);
  const [result, setResult] = useState<{ key: string; name?: string }>();

  useEffect(() => {
    if (!family || availableFamily) return;
    let isMounted = true;
    void loadWebFont(family, weight).then((name) => isMounted && setResult({ key, name }));
    return () => {
      isMounted = false;
    };
  }, [family, weight, availableFamily, key]);

  if (!family) return { status: 'idle' };
  if (availableFamily) return { status: 'skipped', loadedFamily: availableFamily };
  // A result counts only for the key it was loaded for, since the state may still hold the
  // previous font's. The cache lets a font that is already registered show at the first drawing.
  const name = result?.key === key ? result.name : webFontCache.get(key)?.name;
  if (name) return { status: 'loaded', loadedFamily: name };
  return { status: result?.key === key ? 'error' : 'loading' };
}
