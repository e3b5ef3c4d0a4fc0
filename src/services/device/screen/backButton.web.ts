import { useEffect, useEffectEvent } from 'react';
import { hasMouse } from '../input/focusOnDesktop.web';

// Escape and a phone's back button close what was opened last, such as a sheet. A press arrives as the release of the
// Escape key, as an event of a `CloseWatcher` (some browsers' back button), or as a step back in the history, for which
// historyGuard.web.ts calls `layerToClose`.

/**
 * Whether the key belongs to an input method that is converting text. Safari reports the key after the conversion, with
 * the code 229.
 */
const belongsToConversion = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229;

// Whether the user is pressing Escape for the page.
let isEscapeDown = false;

/**
 * Ignores an Escape that closes the browser's search bar or ends a conversion in Japanese. The page then receives only
 * the key's release, so a release only counts after a press.
 */
function ignoreEscapeForBrowser(event: KeyboardEvent) {
  if (event.key !== 'Escape') return;
  const isForPage = !belongsToConversion(event) && (isEscapeDown || event.type === 'keydown');
  if (!isForPage) event.stopImmediatePropagation();
  isEscapeDown = isForPage && event.type === 'keydown';
}
for (const type of ['keydown', 'keyup'] as const) window.addEventListener(type, ignoreEscapeForBrowser, true);

const handlers: (() => void)[] = [];

// If a `Modal` of React Native for Web is open, it handles the release itself.
function onKeyUp(event: KeyboardEvent) {
  if (event.key === 'Escape') handlers.at(-1)?.();
}

let watcher: CloseWatcher | undefined;

/** Devices with a mouse need no `CloseWatcher`: there, only Escape would trigger it. */
function watchBack() {
  watcher?.destroy();
  watcher = handlers.length > 0 && window.CloseWatcher && !hasMouse() ? new CloseWatcher() : undefined;
  watcher?.addEventListener('close', () => {
    // Escape also triggers this, before its release. `onKeyUp` responds to the release.
    if (!isEscapeDown) handlers.at(-1)?.();
    watchBack();
  });
}

/** How many callers of `letBackButtonCloseLayers` are open. */
let openCount = 0;

/**
 * Lets the back button close what was opened last on computers too, while the canvas, a large picture or a project's file
 * is open. Phones always do this.
 */
export function letBackButtonCloseLayers() {
  openCount++;
  return () => {
    openCount--;
  };
}

/**
 * Returns the function that closes what was opened last, or undefined if a step back leaves the screen, as it usually
 * does on a computer, or if a `CloseWatcher` receives the press.
 */
export function layerToClose() {
  const isPhoneWithoutWatcher = !window.CloseWatcher && !hasMouse();
  return openCount > 0 || isPhoneWithoutWatcher ? handlers.at(-1) : undefined;
}

/** Calls the handler for Escape and a phone's back button, unless a later handler takes the press. */
export function useBackButton(handler: (() => void) | null, _keepsPlace?: boolean) {
  const isActive = handler !== null;
  const onPress = useEffectEvent(() => handler?.());

  useEffect(() => {
    if (!isActive) return;
    const press = () => onPress();
    if (handlers.push(press) === 1) window.addEventListener('keyup', onKeyUp);
    watchBack();
    return () => {
      handlers.splice(handlers.indexOf(press), 1);
      watchBack();
      if (!handlers.length) window.removeEventListener('keyup', onKeyUp);
    };
  }, [isActive]);
}

/** A page can't close itself. */
export const exitApp: (() => void) | null = null;
