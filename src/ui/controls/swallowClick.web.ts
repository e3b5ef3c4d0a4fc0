const CLICK_FOLLOWS_WITHIN_MS = 400;

/**
 * The finger of a long press is still down: the click with which it leaves would press whatever has come up
 * under it meanwhile.
 */
export function swallowClick() {
  const watching = new AbortController();
  const options = { capture: true, signal: watching.signal };
  const end = () => watching.abort();
  const endSoon = () => setTimeout(end, CLICK_FOLLOWS_WITHIN_MS);
  function swallow(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    if (event.type === 'click') end();
  }

  // A browser makes up both for a finger. What listens for presses itself, as a backdrop does, goes by the first.
  window.addEventListener('mousedown', swallow, options);
  window.addEventListener('click', swallow, options);
  // On Windows, a long touch brings the browser's own menu, but only with its release.
  window.addEventListener('contextmenu', swallow, options);
  window.addEventListener('pointerdown', end, options);
  window.addEventListener('keydown', end, options);
  window.addEventListener('pointerup', endSoon, options);
  window.addEventListener('pointercancel', endSoon, options);
}
