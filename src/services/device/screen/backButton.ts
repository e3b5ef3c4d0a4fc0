import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * Android's back button calls the latest handler only. Native modals use `onRequestClose` instead. With `keepsPlace`, a
 * handler that is null for now counts as earlier than what is opened meanwhile, such as a sheet.
 */
export function useBackButton(handler: (() => void) | null, keepsPlace = false) {
  const isActive = handler !== null || keepsPlace;
  const onPress = useEffectEvent(() => {
    handler?.();
    return handler !== null;
  });

  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => onPress());
    return () => subscription.remove();
  }, [isActive]);
}

/** Does nothing, because a phone's back button always closes what was opened last. */
export const letBackButtonCloseLayers = () => () => {};

/** Null in browsers. */
export const exitApp: (() => void) | null = () => BackHandler.exitApp();
