/** Browsers release the lock when the page is hidden, so this requests it again afterwards. */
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
