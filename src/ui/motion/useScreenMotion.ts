import { useIsFocused } from 'expo-router';
import { useSyncExternalStore } from 'react';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { useReduceMotion } from './useReduceMotion';

/** Whether decoration may move on the calling screen: somebody looks at it, and doesn't mind. */
export function useScreenMotion() {
  const isFocused = useIsFocused();
  const isActive = useSyncExternalStore(onForegroundChange, isInForeground, () => true);
  const reduceMotion = useReduceMotion();
  return isFocused && isActive && !reduceMotion;
}
