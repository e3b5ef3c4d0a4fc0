import { useEffect, useRef, useState } from 'react';
import { isInForeground, onForegroundChange } from '../system/foreground';

/** A page that ends again so soon can't run. */
const SOON_MS = 10_000;

/** The page's own address, whichever place in it `url` names. */
export const addressOf = (url: string) => url.replace(/#.*/s, '');

type PageEvent = { nativeEvent: unknown };
type LoadEvent = { nativeEvent: { url: string } };

/**
 * Props for a web view, and its `key`: with each new one the page is loaded anew. That is needed when the system has
 * ended it, as iOS does with the pages of apps that are away, and when it has left for another address: Android follows
 * a link by itself where a busy app doesn't answer in time.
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
    // A new one would be ended as well.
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
