import { createContext, use, useEffect, useEffectEvent } from 'react';
import { createStore } from '@/services/createStore';
import { useBackButton } from '@/services/device/screen/backButton';

// A modal is a window of the system. A layer, such as a drawer, is a view inside a window, and can make everything
// below it inert.

/** Whether the user sees the surrounding screen. Otherwise, its sheets and modals are hidden. */
export const IsScreenOnTop = createContext(true);

/** The number of open layers that make everything below them inert, and of open alerts. */
export const modalLayerCount = createStore(0);

/** The height of a running call's bar, at the bottom of the window. */
export const callBarHeight = createStore(0);

/** Whether the surrounding content ends above that bar. Modals cover it. */
export const IsAboveCallBar = createContext(false);

/** Counts the modals that have opened. An alert is mounted again after each, to stay above it. */
export const openedWindowCount = createStore(0);

/** Functions that close the layers in the surrounding modal. Its back button calls the last one. */
export const WindowLayers = createContext<(() => void)[] | null>(null);

/** Handles the back button, or Escape in a browser, for a layer instead of what is below it. */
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
