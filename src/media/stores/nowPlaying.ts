/** Stops what is playing now. */
let silence: (() => void) | null = null;

/** Each player calls this when it starts. The one that was playing before stops. */
export function beginPlaying(stop: () => void) {
  if (silence === stop) return;
  silence?.();
  silence = stop;
}

export function endPlaying(stop: () => void) {
  if (silence === stop) silence = null;
}
