import { createContext, use, useEffect, useEffectEvent } from 'react';
import { createStore } from '@/services/createStore';
import { useBackButton } from '@/services/device/screen/backButton';

/** Whether the surrounding screen is the one that the user sees. Its sheets and modals are only shown then. */
export const ScreenOnTop = createContext(true);

/** The number of layers inside the app's windows that make everything below them inert. */
export const modalLayers = createStore(0);

/** The height of what the app shows below its screens: the bar of a running call. */
export const barBelowScreens = createStore(0);

/**
 * True if the surrounding content ends at that bar, as a screen does, and false if it ends at the bottom of a modal.
 */
export const EndsAtBar = createContext(false);

/** The number of modals that have been opened so far. An open alert moves above each new one. */
export const openedWindows = createStore(0);

/**
 * Functions that close the layers in the surrounding native modal. The layer opened last is at the end. Null outside a
 * modal.
 */
export const WindowLayers = createContext<(() => void)[] | null>(null);

/**
 * Handles the back button, or Escape in a browser, for a layer. While a handler is given, nothing below the layer
 * receives it.
 */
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
