import { useEffect, useEffectEvent } from 'react';

/** Stands for a page in a build that has no web view, and says so once. */
export function MissingWebView({ onError }: { onError?: (error: Error) => void }) {
  const report = useEffectEvent(() => onError?.(new Error('This build has no web view')));
  useEffect(() => {
    report();
  }, []);
  return null;
}
