import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/** Android's back button calls the latest handler only. Native modals use `onRequestClose` instead. */
export function useBackButton(handler: (() => void) | null) {
  const isActive = handler !== null;
  const onPress = useEffectEvent(() => handler?.());

  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onPress();
      return true;
    });
    return () => subscription.remove();
  }, [isActive]);
}

/** Does nothing, because a phone's back button always closes what was opened last. */
export const letBackButtonCloseLayers = () => () => {};

/** Null in browsers. */
export const exitApp: (() => void) | null = () => BackHandler.exitApp();
