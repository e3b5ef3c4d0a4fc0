import { createContext, use, useEffect, useEffectEvent } from 'react';
import { createStore } from '@/services/createStore';
import { useBackButton } from '@/services/device/screen/backButton';

/** Whether the screen around is the one that the user sees. Its sheets and windows come and go with it. */
export const ScreenOnTop = createContext(true);

/** How many layers within the app's windows shut off what lies below them. */
export const modalLayers = createStore(0);

/** The height of what the app shows below its screens: the bar of a running call. */
export const barBelowScreens = createStore(0);

/** Whether what stands here ends at that bar, as screens do, and not at the bottom of a window. */
export const EndsAtBar = createContext(false);

/** How many windows have opened so far. An alert that is up moves above each new one. */
export const openedWindows = createStore(0);

/** How to close each layer of the native window around, the last opened last. The app itself has none. */
export const WindowLayers = createContext<(() => void)[] | null>(null);

/** For a layer: takes the back button, or Escape in a browser, from what lies below while a handler is given. */
export function useLayerBack(handler: (() => void) | null) {
  const layers = use(WindowLayers);
  const isActive = handler !== null;
  const goBack = useEffectEvent(() => handler?.());
  useBackButton(layers ? null : handler);

  useEffect(() => {
    if (!isActive || !layers) return;
    const layer = () => goBack();
    layers.push(layer);
    return () => void layers.splice(layers.indexOf(layer), 1);
  }, [isActive, layers]);
}
