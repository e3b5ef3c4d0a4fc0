import { withRequestDeadline } from '@/services/requests';
import { settings } from '@/services/settings';
import { streamedFetch } from './streamedFetch';

/** However it answers. A hotspot that wants a sign-in first can't do so in its place. */
export const serviceAnswers = (withinMs?: number) =>
  withRequestDeadline(
    (signal) =>
      streamedFetch(
        // Also from a page of another origin, and not from a browser's memory.
        { url: settings.webOrigin, method: 'HEAD', headers: {}, mode: 'no-cors', cache: 'no-store' },
        signal,
      ),
    withinMs,
  ).then(
    () => true,
    () => false,
  );
