import { withRequestDeadline } from '@/services/requests';
import { settings } from '@/services/settings';
import { streamedFetch } from './streamedFetch';

/**
 * Whether the service sends any response at all. Over HTTPS, the sign-in page of a hotspot can't answer in its place.
 */
export const isServiceReachable = (withinMs?: number) =>
  withRequestDeadline(
    (signal) =>
      streamedFetch(
        // `no-cors` allows the request from a page of another origin, and `no-store` keeps the browser from answering
        // from its cache.
        { url: settings.webOrigin, method: 'HEAD', headers: {}, mode: 'no-cors', cache: 'no-store' },
        signal,
      ),
    withinMs,
  ).then(
    () => true,
    () => false,
  );
