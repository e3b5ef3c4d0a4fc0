import { useEffect, useRef, useState } from 'react';
import { isInForeground, onForegroundChange } from '../system/foreground';

/** A page that ends again within this time can't run. */
const SOON_MS = 10_000;

/** Returns the page's address, without the part that begins with "#". */
export const addressOf = (url: string) => url.replace(/#.*/s, '');

type PageEvent = { nativeEvent: unknown };
type LoadEvent = { nativeEvent: { url: string } };

/**
 * Returns event handlers for a web view, and a `key` that changes to reload its page: after the system has ended it, as
 * iOS does while the app is in the background, or after it has gone to another address. Android follows a link by
 * itself if a busy app doesn't answer in time.
 */
export function usePageStart(isOwn: (url: string) => boolean, onFailure: (event: PageEvent) => void) {
  const [key, setKey] = useState(0);
  const [isDue, setDue] = useState(false);
  const endedAt = useRef(-Infinity);

  useEffect(() => {
    if (!isDue) return;
    const start = () => {
      setDue(false);
      setKey((count) => count + 1);
    };
    if (isInForeground()) return start();
    // In the background, the system would end the new page as well.
    return onForegroundChange((isActive) => isActive && start());
  }, [isDue]);

  function restart(event: PageEvent) {
    const isSoon = Date.now() - endedAt.current < SOON_MS;
    endedAt.current = Date.now();
    if (isSoon && isInForeground()) onFailure(event);
    else setDue(true);
  }

  const handlers = {
    onRenderProcessGone: restart,
    onContentProcessDidTerminate: restart,
    onLoadStart: ({ nativeEvent }: LoadEvent) => {
      if (/^https?:/i.test(nativeEvent.url) && !isOwn(nativeEvent.url)) setDue(true);
    },
  };
  return { key, handlers };
}
