const CLICK_FOLLOWS_WITHIN_MS = 400;

/**
 * Call this when a press has acted before its click, as a long press does. When the finger is lifted, browsers send the
 * click to whatever has appeared under it.
 */
export function ignoreNextClick() {
  const watching = new AbortController();
  const options = { capture: true, signal: watching.signal };
  const end = () => watching.abort();
  const endAfterClick = () => setTimeout(end, CLICK_FOLLOWS_WITHIN_MS);
  function ignore(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    if (event.type === 'click') end();
  }

  // Browsers send both for a touch.
  window.addEventListener('mousedown', ignore, options);
  window.addEventListener('click', ignore, options);
  // On Windows, a long touch would open the browser's own menu.
  window.addEventListener('contextmenu', ignore, options);
  window.addEventListener('pointerdown', end, options);
  window.addEventListener('keydown', end, options);
  window.addEventListener('pointerup', endAfterClick, options);
  window.addEventListener('pointercancel', endAfterClick, options);
}
