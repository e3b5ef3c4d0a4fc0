let isPressed = false;
const waiting = new Set<() => void>();

function release() {
  isPressed = false;
  // The click follows the release at once, and comes first.
  for (const run of waiting) setTimeout(run);
  waiting.clear();
}

addEventListener('mousedown', () => (isPressed = true), true);
addEventListener('mouseup', release, true);

/** A browser takes the focus as the button goes down: what moved then would leave the click to something else. */
export function afterPress(run: () => void) {
  if (isPressed) waiting.add(run);
  else run();
}
