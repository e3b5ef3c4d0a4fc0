import { useCallback, useLayoutEffect, useRef } from 'react';
import { useAuth } from '@/services/session/AuthProvider';
import {
  mediaBaseUrl,
  nativeMediaSource,
  type ProtectedMediaAccess,
  protectedMediaUrl,
  storageCacheKey,
} from './links';

/** Gives access to media as the signed-in user. `sourceFor` has new headers as soon as the session has a new token. */
export function useProtectedMedia(): ProtectedMediaAccess {
  const { session } = useAuth();
  const base = mediaBaseUrl();

  const sourceFor: ProtectedMediaAccess['sourceFor'] = (url) => {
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
