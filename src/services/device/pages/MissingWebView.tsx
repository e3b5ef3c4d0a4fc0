import { useEffect, useEffectEvent } from 'react';

/** Takes the place of a page in a build without a web view, and reports that once. */
export function MissingWebView({ onError }: { onError?: (error: Error) => void }) {
  const report = useEffectEvent(() => onError?.(new Error('This build has no web view')));
  useEffect(() => {
    report();
  }, []);
  return null;
}
