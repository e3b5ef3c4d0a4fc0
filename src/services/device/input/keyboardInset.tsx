import type { PropsWithChildren } from 'react';
import { KeyboardProvider, useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import { useDerivedValue } from 'react-native-reanimated';

/** Reports the keyboard's movement to what it holds. */
export const KeyboardArea = ({ children }: PropsWithChildren) => (
  <KeyboardProvider preload={false}>{children}</KeyboardProvider>
);

/** The height that the on-screen keyboard covers, frame by frame on the animation thread. */
export function useKeyboardInset() {
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => -height.get());
}
