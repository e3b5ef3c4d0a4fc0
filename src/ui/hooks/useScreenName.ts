import { createContext, use, useEffect } from 'react';

/** Tells the surface around a screen what that is called. */
export const NameScreen = createContext<(name: string | undefined) => void>(() => {});

/** What a browser calls its tab, and a screen reader the screen that has just come up. `ScreenFrame` names itself. */
export function useScreenName(name: string | undefined) {
  const nameScreen = use(NameScreen);
  useEffect(() => nameScreen(name), [nameScreen, name]);
}
