import { withRequestDeadline } from '@/services/requests';
import { settings } from '@/services/settings';
import { streamedFetch } from './streamedFetch';

/** Whether the service sends any response. Over HTTPS, a hotspot's sign-in page can't answer in its place. */
export const isServiceReachable = (withinMs?: number) =>
  withRequestDeadline(
    (signal) =>
      streamedFetch(
        // `no-cors` allows the request from another origin, and `no-store` keeps the browser's cache from answering.
        { url: settings.webOrigin, method: 'HEAD', headers: {}, mode: 'no-cors', cache: 'no-store' },
        signal,
      ),
    withinMs,
  ).then(
    () => true,
    () => false,
  );
