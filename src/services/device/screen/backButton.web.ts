import { useEffect, useEffectEvent } from 'react';
import { hasMouse } from '../input/focusOnDesktop.web';

// In browsers, Escape and a phone's back button close what was opened last. A sheet, for example, uses `useBackButton`
// to say how it closes.

/**
 * Whether the key belongs to an input method that is converting text. Safari reports the key after the conversion, with
 * the code 229.
 */
const belongsToConversion = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229;

// Whether the user is pressing Escape for the page, and not for the browser.
let isEscapeDown = false;

/**
 * Ignores an Escape that closes the browser's search bar or ends a conversion in Japanese. Only the key's release
 * reaches the page then.
 */
function ignoreEscapeForBrowser(event: KeyboardEvent) {
  if (event.key !== 'Escape') return;
  const isForPage = !belongsToConversion(event) && (isEscapeDown || event.type === 'keydown');
  if (!isForPage) event.stopImmediatePropagation();
  isEscapeDown = isForPage && event.type === 'keydown';
}
for (const type of ['keydown', 'keyup'] as const) window.addEventListener(type, ignoreEscapeForBrowser, true);

const handlers: (() => void)[] = [];

// Responds to the release of the key, as React Native for Web's `Modal` does. An open modal keeps the event for itself.
function onKeyUp(event: KeyboardEvent) {
  if (event.key === 'Escape') handlers.at(-1)?.();
}

let watcher: CloseWatcher | undefined;

/**
 * A phone's browser asks a `CloseWatcher` before its back button leaves the page. On devices with a mouse, only Escape
 * would trigger one, so none is created.
 */
function watchBack() {
  watcher?.destroy();
  watcher = handlers.length > 0 && window.CloseWatcher && !hasMouse() ? new CloseWatcher() : undefined;
  watcher?.addEventListener('close', () => {
    // Escape is handled on its release.
    if (!isEscapeDown) handlers.at(-1)?.();
    watchBack();
  });
}

let closesByBack = false;

/** While a document or a large picture is open, the back button closes what was opened last, also at a computer. */
export function closeOnBack() {
  closesByBack = true;
  return () => {
    closesByBack = false;
  };
}

/**
 * Called after the browser's back button has gone back. Returns the function that closes what was opened last, or
 * nothing if the press is to leave the screen, or a `CloseWatcher` has already closed it.
 */
export function layerToClose() {
  const isPhoneWithoutWatcher = !window.CloseWatcher && !hasMouse();
  return closesByBack || isPhoneWithoutWatcher ? handlers.at(-1) : undefined;
}

/** Calls the handler for Escape and a phone's back button, unless a later handler takes the press. */
export function useBackButton(handler: (() => void) | null) {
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

export const exitApp: (() => void) | null = null;
