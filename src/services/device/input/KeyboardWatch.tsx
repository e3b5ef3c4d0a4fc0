import type { PropsWithChildren } from 'react';
import { KeyboardProvider } from 'react-native-keyboard-controller';

/**
 * Reports keyboard movement to the whole app. Mount it only once: on Android an opening modal suspends every provider,
 * and only the last one resumes when it closes.
 */
export const KeyboardWatch = ({ children }: PropsWithChildren) => (
  <KeyboardProvider preload={false}>{children}</KeyboardProvider>
);
