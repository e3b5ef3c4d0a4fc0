import { useEffect, useState } from 'react';
import { digest } from '@/canvas/data/textDigest';
import { forgetPageStart, notePageStart } from '@/canvas/stores/pageStarts';
import { onForegroundChange } from '@/services/device/system/foreground';

/** A page that has answered for so long has no endless loop at its start. */
const PROOF_MS = 3000;

/** What the page itself runs before anything else. */
export const PULSE = `<script>{
let beats = 0;
const timer = setInterval(() => {
  window.ReactNativeWebView.postMessage('{"source":"canvas-pulse"}');
  if (++beats > 5) clearInterval(timer);
}, 1000);
}</script>`;

/** Whether a page with this source may run: not by itself, if it has taken the app down before. */
export function usePageStart(source: string, refreshKey: number) {
  const page = digest(source);
  const [timesAsked, setTimesAsked] = useState(0);
  const asked = refreshKey + timesAsked;
  const [decision, setDecision] = useState<{ run: string; mayRun: boolean; at: number }>();
  const run = `${page} ${asked}`;

  useEffect(() => {
    let [isRunning, isOver] = [false, false];
    // Whoever comes to this hasn't been taken down.
    const forget = () => isRunning && forgetPageStart(page);
    notePageStart(page, asked > 0).then((mayRun) => {
      isRunning = mayRun;
      if (isOver) forget();
      else setDecision({ run: `${page} ${asked}`, mayRun, at: Date.now() });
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
    notePulse: () => current && Date.now() - current.at > PROOF_MS && forgetPageStart(page),
  };
}
