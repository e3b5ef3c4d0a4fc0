/**
 * Browsers may refuse the lock, and release it when the page is hidden. So this requests it again when the page is
 * back.
 */
export function holdWakeLock(_tag: string): () => void {
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  const requestLock = () => {
    if (document.visibilityState === 'visible')
      lock = navigator.wakeLock?.request('screen').catch(() => undefined);
  };
  requestLock();
  document.addEventListener('visibilitychange', requestLock);
  return () => {
    document.removeEventListener('visibilitychange', requestLock);
    lock?.then((sentinel) => sentinel?.release());
  };
}
