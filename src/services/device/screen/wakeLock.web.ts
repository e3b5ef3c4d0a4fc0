/** A browser may refuse, and drops the lock whenever the page is hidden: it is asked for again on return. */
export function holdWakeLock(_tag: string): () => void {
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  const ask = () => {
    if (document.visibilityState === 'visible')
      lock = navigator.wakeLock?.request('screen').catch(() => undefined);
  };
  ask();
  document.addEventListener('visibilitychange', ask);
  return () => {
    document.removeEventListener('visibilitychange', ask);
    lock?.then((held) => held?.release());
  };
}
