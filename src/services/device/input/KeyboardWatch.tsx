import type { PropsWithChildren } from 'react';
import { KeyboardProvider } from 'react-native-keyboard-controller';

/**
 * Reports the keyboard's movement to the whole app, windows included. There must be only one: on Android each is
 * suspended as a window opens, and only the last resumes when that closes.
 */
export const KeyboardWatch = ({ children }: PropsWithChildren) => (
  <KeyboardProvider preload={false}>{children}</KeyboardProvider>
);
