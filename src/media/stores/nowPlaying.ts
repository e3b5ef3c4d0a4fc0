/** Stops what plays now. */
let silence: (() => void) | null = null;

/** Each player tells when it begins to play: whichever played until then falls silent. */
export function beginPlaying(stop: () => void) {
  if (silence === stop) return;
  silence?.();
  silence = stop;
}

export function endPlaying(stop: () => void) {
  if (silence === stop) silence = null;
}
