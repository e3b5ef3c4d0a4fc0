import { Platform } from 'react-native';
import { isInForeground } from '../system/foreground';
import { streamedFetch } from './streamedFetch';

/**
 * Lets requests finish while the app is in the background. React Native's `fetch` delivers a response by a timer, and
 * Android suspends all timers then, so a recording that ends in the background would never be sent. Expo's `fetch`
 * needs no timer. `streamedFetch` uses it, but only takes texts.
 */
export function patchFetch() {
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
