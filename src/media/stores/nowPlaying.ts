/** Stops what is playing now. */
let stopCurrent: (() => void) | null = null;

/** Each player calls this when it starts, so that only one plays at a time. */
export function claimPlayback(stop: () => void) {
  if (stopCurrent === stop) return;
  stopCurrent?.();
  stopCurrent = stop;
}

export function releasePlayback(stop: () => void) {
  if (stopCurrent === stop) stopCurrent = null;
}
