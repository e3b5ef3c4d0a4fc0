import { createContext, use, useEffect } from 'react';

/** Tells the component around a screen the screen's name. */
export const NameScreen = createContext<(name: string | undefined) => void>(() => {});

/**
 * Names the screen for the browser's tab, and for screen readers, which say the name when the screen appears.
 * `ScreenFrame` does this itself.
 */
export function useScreenName(name: string | undefined) {
  const nameScreen = use(NameScreen);
  useEffect(() => nameScreen(name), [nameScreen, name]);
}
