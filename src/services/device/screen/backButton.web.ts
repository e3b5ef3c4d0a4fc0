import { useEffect, useEffectEvent } from 'react';
import { typesUnasked } from '../input/inviteTyping.web';

/** Safari ends a conversion before it tells of its key, which then has this code. */
const isOfConversion = ({ isComposing, keyCode }: KeyboardEvent) => isComposing || keyCode === 229;

let isPressed = false;

/**
 * A browser closes its search bar, a menu of its own or a conversion in Japanese with the press of Escape, of which only
 * the release reaches the page. It means nothing here.
 */
function keepForBrowser(event: KeyboardEvent) {
  if (event.key !== 'Escape') return;
  const isMeant = !isOfConversion(event) && (isPressed || event.type === 'keydown');
  if (!isMeant) event.stopImmediatePropagation();
  isPressed = isMeant && event.type === 'keydown';
}
for (const type of ['keydown', 'keyup'] as const) window.addEventListener(type, keepForBrowser, true);

const handlers: (() => void)[] = [];

// On release, as the browser's `Modal` does: it keeps the event from the window, so an open one goes first.
function onKeyUp(event: KeyboardEvent) {
  if (event.key === 'Escape') handlers.at(-1)?.();
}

let watcher: CloseWatcher | undefined;

/**
 * The back button of a phone's browser asks a `CloseWatcher` before it leaves the page. Where there is a mouse, only
 * Escape would.
 */
function watchBack() {
  watcher?.destroy();
  watcher = handlers.length > 0 && window.CloseWatcher && !typesUnasked() ? new CloseWatcher() : undefined;
  watcher?.addEventListener('close', () => {
    // Escape does its work on release.
    if (!isPressed) handlers.at(-1)?.();
    watchBack();
  });
}

let isDocumentOpen = false;

/** While a document is open, the browser's back button closes what was opened last, also at a computer. */
export function closeOnBack() {
  isDocumentOpen = true;
  return () => {
    isDocumentOpen = false;
  };
}

/**
 * Called after the browser's back button has gone back. Returns the function that closes what was opened last, or nothing
 * if the press is to leave the screen. A phone's browser with `CloseWatcher` has closed it already, without going back.
 */
export function layerToClose() {
  const isPhoneWithoutWatcher = !window.CloseWatcher && !typesUnasked();
  return isDocumentOpen || isPhoneWithoutWatcher ? handlers.at(-1) : undefined;
}

/** Escape is a browser's back button: the handler that was given last takes it. */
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
