import { useEffect, useEffectEvent } from 'react';

const handlers: (() => void)[] = [];

// On release, as the browser's `Modal` does: it keeps the event from the window, so an open one goes first.
function onKeyUp(event: KeyboardEvent) {
  if (event.key === 'Escape') handlers.at(-1)?.();
}

/** Escape is a browser's back button: the handler that was given last takes it. */
export function useBackButton(handler: (() => void) | null) {
  const isActive = handler !== null;
  const onPress = useEffectEvent(() => handler?.());

  useEffect(() => {
    if (!isActive) return;
    const press = () => onPress();
    if (handlers.push(press) === 1) window.addEventListener('keyup', onKeyUp);
    return () => {
      handlers.splice(handlers.indexOf(press), 1);
      if (!handlers.length) window.removeEventListener('keyup', onKeyUp);
    };
  }, [isActive]);
}

export const exitApp: (() => void) | null = null;
