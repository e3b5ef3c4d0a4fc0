import { ENTER_DEFER_FRAMES, ENTER_DEFER_MAX_MS } from './motion';

/**
 * Calls the callback once what React has just rendered is on the screen: after two frames, or after a short time if
 * there are none, as in a browser's hidden tab. Returns a function that cancels it.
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
