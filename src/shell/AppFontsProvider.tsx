/*
 * Starts loading the fonts at the first render and tells descendants through a context when text
 * can be drawn. Preloaded fonts make it true at once; otherwise an effect waits for `finished`.
 */
import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { areFontsLoaded, loadFonts } from '@/services/device/screen/fonts';
import { startTiming } from '@/services/device/system/performanceReporter';

const AppFontsContext = createContext(false);

/** Whether text can be drawn: the fonts have loaded, or have failed to, so that the system's are used. */
export const useAppFontsReady = () => useContext(AppFontsContext);

export function AppFontsProvider({ children }: PropsWithChildren) {
  // Passed uncalled, so that later renders don't start another load.
  const [{ isPreloaded, finished }] = useState(startLoading);
  const [isReady, setReady] = useState(isPreloaded);

  useEffect(() => {
    finished.then(() => setReady(true));
  }, [finished]);

  return <AppFontsContext value={isReady}>{children}</AppFontsContext>;
}

function startLoading() {
  const isPreloaded = areFontsLoaded();
  const reportEnd = startTiming('startup.fonts', { source: isPreloaded ? 'preloaded' : 'runtime' });
  // Both outcomes are handled, so `finished` resolves after a failure too and the app isn't left
  // waiting.
  const finished = loadFonts().then(
    () => reportEnd('success'),
    (error) => {
      console.error('Font loading error:', error);
      reportEnd('error');
    },
  );
  return { isPreloaded, finished };
}
