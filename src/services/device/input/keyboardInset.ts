import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import { useDerivedValue } from 'react-native-reanimated';

/** The height that the on-screen keyboard covers, frame by frame on the animation thread. */
export function useKeyboardInset() {
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => -height.get());
}
