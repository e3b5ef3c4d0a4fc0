import { createContext, use, useCallback, useLayoutEffect, useRef } from 'react';
import { useAuth } from '@/services/session/AuthProvider';
import {
  mediaBaseUrl,
  nativeMediaSource,
  type ProtectedMediaAccess,
  protectedMediaUrl,
  storageCacheKey,
} from './links';

/** Decides which media load without a press. The chat's `MediaGate` sets it for everything that a reply shows. */
export const MayLoadMedia = createContext<(url: string) => boolean>(() => true);

/** Gives access to media as the signed-in user. `sourceFor` has new headers as soon as the session has a new token. */
export function useProtectedMedia(): ProtectedMediaAccess {
  const { session } = useAuth();
  const base = mediaBaseUrl();
  const mayLoad = use(MayLoadMedia);

  const sourceFor: ProtectedMediaAccess['sourceFor'] = (url) => {
    if (!mayLoad(url)) return null;
    const source = nativeMediaSource(url, base, session);
    const cacheKey = source?.cacheKey ?? storageCacheKey(url);
    return source && cacheKey ? { ...source, cacheKey } : source;
  };

  const latest = useRef(sourceFor);
  useLayoutEffect(() => {
    latest.current = sourceFor;
  });
  // Always the same function, because a player would otherwise restart whenever the token is renewed.
  const requestSourceFor = useCallback((url: string) => latest.current(url), []);

  return {
    sourceFor,
    requestSourceFor,
    cachePolicyFor: (url) => (protectedMediaUrl(url, base) ? 'memory' : 'memory-disk'),
    accountKey: session?.user.id ?? 'signed-out',
  };
}
