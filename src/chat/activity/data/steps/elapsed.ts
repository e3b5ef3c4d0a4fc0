/** Longer times mean that the device's clock was changed. */
const MAX_PLAUSIBLE_TURN_MS = 6 * 60 * 60 * 1000;

export function resolveTurnElapsedMs(nowMs: number, startedAtMs = Number.NaN) {
  const elapsed = nowMs - startedAtMs;
  return elapsed >= 0 && elapsed <= MAX_PLAUSIBLE_TURN_MS ? elapsed : undefined;
}

/** Returns a text such as "12s" or "3m". Empty for less than a second. */
export function formatElapsed(milliseconds = 0) {
  if (milliseconds < 1000) return '';
  const seconds = Math.round(milliseconds / 1000);
  return seconds < 90 ? `${seconds}s` : `${Math.round(seconds / 60)}m`;
}
