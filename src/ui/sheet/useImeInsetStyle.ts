import { use } from 'react';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '@/services/createStore';
import { useKeyboardInset } from '@/services/device/input/keyboardInset';
import { callBarHeight, IsAboveCallBar } from '../overlay/layers';

/**
 * Ends an absolutely positioned layer where the on-screen keyboard begins. If the parent already ends above the bar of
 * a running call, or above the safe area (`bottomInsetApplied`), their heights are subtracted, as the keyboard covers
 * them too.
 */
export function useImeInsetStyle({ bottomInsetApplied }: { bottomInsetApplied: boolean }) {
  const keyboard = useKeyboardInset();
  const { bottom } = useSafeAreaInsets();
  const bar = useStore(callBarHeight);
  const covered = (bottomInsetApplied ? bottom : 0) + (use(IsAboveCallBar) ? bar : 0);
  return useAnimatedStyle(() => ({ bottom: Math.max(0, keyboard.get() - covered) }));
}
