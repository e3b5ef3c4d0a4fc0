import { useEffect, useState } from 'react';
import { startPage } from '@/canvas/stores/pageStarts';
import { onForegroundChange } from '@/services/device/system/foreground';
import { digest } from '@/services/textDigest';

/**
 * Runs in the page, and reports once it has worked for three seconds after everything was loaded, including the
 * packages of the template.
 */
export const PULSE_SCRIPT = `<script>{
const isPreparing = () => document.readyState !== 'complete' || document.querySelector('#__status:not([hidden])');
let seconds = 0;
const timer = setInterval(() => {
  if (isPreparing() || ++seconds < 3) return;
  clearInterval(timer);
  window.ReactNativeWebView.postMessage('{"source":"canvas-pulse"}');
}, 1000);
}</script>`;

/**
 * Ends the start of a page: the page works ("answered"), or the user has left it ("left"). The device notes each start.
 * If one never ends, the page has frozen the app.
 */
type ReportEnd = NonNullable<Awaited<ReturnType<typeof startPage>>>;

/**
 * Blocks a page that has frozen the app before, until the user calls `runAgain` or refreshes it. If the page is just
 * starting in another browser tab, it has to wait.
 */
export function usePageStart(source: string, refreshKey: number) {
  const page = digest(source);
  const [retryCount, setRetryCount] = useState(0);
  // The user may have refreshed other pages before.
  const [firstRefreshKey] = useState(refreshKey);
  const startCount = refreshKey - firstRefreshKey + retryCount;
  // `reportEnd` is null if the page is blocked.
  const [decision, setDecision] = useState<{ runKey: string; reportEnd: ReportEnd | null }>();
  const runKey = `${page} ${startCount}`;

  useEffect(() => {
    const visit = new AbortController();
    let reportEnd: ReportEnd | null = null;
    const decide = (newReportEnd: typeof reportEnd) => {
      if (visit.signal.aborted) return newReportEnd?.('left');
      reportEnd = newReportEnd;
      setDecision({ runKey: `${page} ${startCount}`, reportEnd });
    };
    // `startPage` only fails when the visit is over.
    startPage(page, startCount > 0, visit.signal).then(decide, () => {});
    // When the app goes to the background, the page hasn't frozen it, so the start ends.
    const stop = onForegroundChange((isActive) => isActive || reportEnd?.('left'));
    return () => {
      visit.abort();
      stop();
      reportEnd?.('left');
    };
  }, [page, startCount]);

  const current = decision?.runKey === runKey ? decision : undefined;
  return {
    mayRun: Boolean(current?.reportEnd),
    isBlocked: current?.reportEnd === null,
    runAgain: () => setRetryCount(retryCount + 1),
    notePulse: () => current?.reportEnd?.('answered'),
  };
}
