import { Platform } from 'react-native';
import { isInForeground } from '../system/foreground';
import { streamedFetch } from './streamedFetch';

/**
 * Lets requests finish in the background, for example to send a recording. React Native's `fetch` needs a timer, which
 * Android suspends there. `streamedFetch` needs none, but can only send texts.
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
