/**
 * Browsers may refuse the lock, and release it when the page is hidden. So this requests it again when the page is
 * back.
 */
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
