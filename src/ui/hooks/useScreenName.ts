import { createContext, use, useEffect } from 'react';

/** Passes a screen's name to the component around it. */
export const NameScreen = createContext<(name: string | undefined) => void>(() => {});

/** Names the screen for the browser's tab and for screen readers. `ScreenFrame` does this itself. */
export function useScreenName(name: string | undefined) {
  const nameScreen = use(NameScreen);
  useEffect(() => nameScreen(name), [nameScreen, name]);
}
