import { useEffect, useRef, useState } from 'react';
import { isInForeground, onForegroundChange } from '../system/foreground';

/** A page that ends twice within this time can't run, unless the app is in the background. */
const MIN_MS_BETWEEN_ENDS = 10_000;

export const withoutFragment = (url: string) => url.replace(/#.*/s, '');

type PageEvent = { nativeEvent: unknown };
type LoadEvent = { nativeEvent: { url: string } };

/**
 * Returns event handlers for a web view, a `key` that changes to restart its page, and `restart` to do so. The handlers
 * restart it for two reasons:
 * - The system has ended the page, as iOS does in the background.
 * - The page has left its own addresses (`isOwnAddress`). Android follows a link while the app is too busy to refuse
 * it.
 */
export function usePageRestart(
  isOwnAddress: (url: string) => boolean,
  onFailure: (event: PageEvent) => void,
) {
  const [key, setKey] = useState(0);
  const [mustRestart, setMustRestart] = useState(false);
  const lastEnd = useRef(-Infinity);

  useEffect(() => {
    if (!mustRestart) return;
    const start = () => {
      setMustRestart(false);
      setKey((count) => count + 1);
    };
    if (isInForeground()) return start();
    // In the background, the system would end the new page as well.
    return onForegroundChange((isActive) => isActive && start());
  }, [mustRestart]);

  function restartAfterEnd(event: PageEvent) {
    const isSoon = Date.now() - lastEnd.current < MIN_MS_BETWEEN_ENDS;
    lastEnd.current = Date.now();
    if (isSoon && isInForeground()) onFailure(event);
    else setMustRestart(true);
  }

  const handlers = {
    onRenderProcessGone: restartAfterEnd,
    onContentProcessDidTerminate: restartAfterEnd,
    onLoadStart: ({ nativeEvent }: LoadEvent) => {
      if (/^https?:/i.test(nativeEvent.url) && !isOwnAddress(nativeEvent.url)) setMustRestart(true);
    },
  };
  return { key, handlers, restart: () => setMustRestart(true) };
}
