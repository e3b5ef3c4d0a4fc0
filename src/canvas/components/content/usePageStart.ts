import { useEffect, useState } from 'react';
import { digest } from '@/canvas/data/textDigest';
import { forgetPageStart, notePageStart } from '@/canvas/stores/pageStarts';
import { onForegroundChange } from '@/services/device/system/foreground';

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

/** Whether a page with this source may run: not by itself, if it has taken the app down before. */
export function usePageStart(source: string, refreshKey: number) {
  const page = digest(source);
  const [timesAsked, setTimesAsked] = useState(0);
  const asked = refreshKey + timesAsked;
  const [decision, setDecision] = useState<{ run: string; mayRun: boolean }>();
  const run = `${page} ${asked}`;

  useEffect(() => {
    let [isRunning, isOver] = [false, false];
    // Whoever comes to this hasn't been taken down.
    const forget = () => isRunning && forgetPageStart(page);
    notePageStart(page, asked > 0).then((mayRun) => {
      isRunning = mayRun;
      if (isOver) forget();
      else setDecision({ run: `${page} ${asked}`, mayRun });
    });
    const stop = onForegroundChange((isActive) => isActive || forget());
    return () => {
      isOver = true;
      stop();
      forget();
    };
  }, [page, asked]);

  const current = decision?.run === run ? decision : undefined;
  return {
    mayRun: current?.mayRun === true,
    isHeld: current?.mayRun === false,
    runAgain: () => setTimesAsked(timesAsked + 1),
    notePulse: () => forgetPageStart(page),
  };
}
