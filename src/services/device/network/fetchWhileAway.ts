import { Platform } from 'react-native';
import { isInForeground } from '../system/foreground';
import { streamedFetch } from './streamedFetch';

/**
 * React Native's `fetch` hands each answer over by a timer, and Android stops all timers while the app is away: a
 * recording that ends then would never be sent. Expo's does without.
 */
export function fetchWhileAway() {
  if (Platform.OS !== 'android') return;
  const { fetch } = globalThis;
  globalThis.fetch = (input, { signal, headers, body, ...options } = {}) =>
    isInForeground() || input instanceof Request || (body && typeof body !== 'string')
      ? fetch(input, { signal, headers, body, ...options })
      : streamedFetch(
          {
            url: String(input),
            method: options.method,
            headers: Object.fromEntries(new Headers(headers)),
            ...(body && { body }),
          },
          signal ?? undefined,
        );
}
