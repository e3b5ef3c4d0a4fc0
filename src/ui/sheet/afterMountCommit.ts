import { ENTER_DEFER_FRAMES, ENTER_DEFER_MAX_MS } from './motion';

/**
 * Runs the callback once what React has just committed is on screen: after two frames, or a short
 * while when none come (a browser's hidden tab). Returns how to call it off.
 */
export function afterMountCommit(callback: () => void): () => void {
  let frame = 0;
  const timer = setTimeout(run, ENTER_DEFER_MAX_MS);
  waitFrames(ENTER_DEFER_FRAMES);

  function waitFrames(left: number) {
    frame = requestAnimationFrame(() => (left > 1 ? waitFrames(left - 1) : run()));
  }
  function cancel() {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  }
  function run() {
    cancel();
    callback();
  }
  return cancel;
}
