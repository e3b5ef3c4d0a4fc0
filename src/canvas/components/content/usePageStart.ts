import { useEffect, useState } from 'react';
import { startPage } from '@/canvas/stores/pageStarts';
import { onForegroundChange } from '@/services/device/system/foreground';
import { digest } from '@/services/textDigest';

/**
 * What the page itself runs before anything else. It reports that the page has answered for three seconds since its own
 * code began: an endless loop at its start would be known by then. Until that code runs, libraries are on their way, or
 * a template shows its status.
 */
export const PULSE = `<script>{
const isPreparing = () => document.readyState !== 'complete' || document.querySelector('#__status:not([hidden])');
let seconds = 0;
const timer = setInterval(() => {
  if (isPreparing() || ++seconds < 3) return;
  clearInterval(timer);
  window.ReactNativeWebView.postMessage('{"source":"canvas-pulse"}');
}, 1000);
}</script>`;

type PageEnd = NonNullable<Awaited<ReturnType<typeof startPage>>>;

/**
 * Whether a page with this source may run: not by itself, if it has taken the app down before. While it starts in
 * another tab, it waits.
 */
export function usePageStart(source: string, refreshKey: number) {
  const page = digest(source);
  const [timesAsked, setTimesAsked] = useState(0);
  const asked = refreshKey + timesAsked;
  const [decision, setDecision] = useState<{ run: string; end: PageEnd | null }>();
  const run = `${page} ${asked}`;

  useEffect(() => {
    const visit = new AbortController();
    let end: PageEnd | null = null;
    const decide = (decided: typeof end) => {
      if (visit.signal.aborted) return decided?.('left');
      end = decided;
      setDecision({ run: `${page} ${asked}`, end });
    };
    // Only a visit that is over fails.
    startPage(page, asked > 0, visit.signal).then(decide, () => {});
    // Whoever comes to this hasn't been taken down.
    const stop = onForegroundChange((isActive) => isActive || end?.('left'));
    return () => {
      visit.abort();
      stop();
      end?.('left');
    };
  }, [page, asked]);

  const current = decision?.run === run ? decision : undefined;
  return {
    mayRun: Boolean(current?.end),
    isHeld: current?.end === null,
    runAgain: () => setTimesAsked(timesAsked + 1),
    notePulse: () => current?.end?.('answered'),
  };
}
