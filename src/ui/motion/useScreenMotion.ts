import { useIsFocused } from 'expo-router';
import { useSyncExternalStore } from 'react';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { useReduceMotion } from './useReduceMotion';

/** Whether decoration may be animated on this screen: the user sees it, and hasn't asked for reduced motion. */
export function useScreenMotion() {
  const isFocused = useIsFocused();
  const isActive = useSyncExternalStore(onForegroundChange, isInForeground, () => true);
  const reduceMotion = useReduceMotion();
  return isFocused && isActive && !reduceMotion;
}
