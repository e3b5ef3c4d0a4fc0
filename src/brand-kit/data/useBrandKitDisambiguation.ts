/*
 * Loads the kits of several contexts together and reports whether the user has to pick one. The
 * sorted ids form a key that starts a new load and marks which selection the loaded kits belong
 * to. A context whose request fails is left out, so one failure doesn't hide the others.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { fetchBrandKit } from './brandKit';
import type { BrandKitRecord } from './brandKitRecord';

/**
 * Sorts a copy, so "b, a" and "a, b" share a key and the caller's array keeps its order.
 */
export const cacheKeyForContextIds = (ids: readonly string[]) => [...ids].sort().join(',');

/** Returns the brand kits of the contexts selected for a message. */
export function useBrandKitDisambiguation(contextIds: readonly string[]) {
  const key = cacheKeyForContextIds(contextIds);
  const [loaded, setLoaded] = useState({ key: '', kits: [] as BrandKitRecord[] });
  const readKits = useEffectEvent((signal: AbortSignal) =>
    Promise.all(contextIds.map((id) => fetchBrandKit(id, signal).catch(() => null))),
  );

  useEffect(() => {
    const request = new AbortController();
    void readKits(request.signal).then((responses) => {
      if (request.signal.aborted) return;
      const found = responses.filter((kit) => kit !== null);
      // Each kit only once.
      setLoaded({ key, kits: found.filter((kit) => found.find(({ id }) => id === kit.id) === kit) });
    });
    return () => request.abort();
  }, [key]);

  // During a change of selection, the former kits stay while `loading` is true.
  const kits = key ? loaded.kits : [];
  return { kits, needsPicker: kits.length > 1, loading: key !== '' && key !== loaded.key };
}
