import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardInset } from '@/services/device/input/keyboardInset';

/**
 * Ends an absolutely placed layer where the on-screen keyboard begins. `bottomInsetApplied` says that
 * its parent already keeps clear of the bottom safe area, which the keyboard covers too.
 */
export function useImeInsetStyle({ bottomInsetApplied }: { bottomInsetApplied: boolean }) {
  const keyboard = useKeyboardInset();
  const { bottom } = useSafeAreaInsets();
  const covered = bottomInsetApplied ? bottom : 0;
  return useAnimatedStyle(() => ({ bottom: Math.max(0, keyboard.get() - covered) }));
}
