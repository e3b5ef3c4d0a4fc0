import { useEffect, useState } from 'react';
import { startPage } from '@/canvas/stores/pageStarts';
import { onForegroundChange } from '@/services/device/system/foreground';
import { digest } from '@/services/textDigest';

/**
 * Runs in the page, and reports once the page's own code has run for three seconds without freezing it. The count
 * begins when everything is loaded, including the packages that the template installs.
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

/** Reports that the page has responded ("answered"), or that the user has left it. */
type ReportEnd = NonNullable<Awaited<ReturnType<typeof startPage>>>;

/**
 * Decides whether a page with this source may run. One that has frozen the app before only runs when the user asks for
 * it. One that is just starting in another tab has to wait.
 */
export function usePageStart(source: string, refreshKey: number) {
  const page = digest(source);
  const [timesAsked, setTimesAsked] = useState(0);
  const asked = refreshKey + timesAsked;
  const [decision, setDecision] = useState<{ run: string; reportEnd: ReportEnd | null }>();
  const run = `${page} ${asked}`;

  useEffect(() => {
    const visit = new AbortController();
    let reportEnd: ReportEnd | null = null;
    const decide = (decided: typeof reportEnd) => {
      if (visit.signal.aborted) return decided?.('left');
      reportEnd = decided;
      setDecision({ run: `${page} ${asked}`, reportEnd });
    };
    // This only fails when the visit is over.
    startPage(page, asked > 0, visit.signal).then(decide, () => {});
    // In the background, the page counts as left: an app that still notices this isn't frozen.
    const stop = onForegroundChange((isActive) => isActive || reportEnd?.('left'));
    return () => {
      visit.abort();
      stop();
      reportEnd?.('left');
    };
  }, [page, asked]);

  const current = decision?.run === run ? decision : undefined;
  return {
    mayRun: Boolean(current?.reportEnd),
    isBlocked: current?.reportEnd === null,
    runAgain: () => setTimesAsked(timesAsked + 1),
    notePulse: () => current?.reportEnd?.('answered'),
  };
}
