import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * Handles Android's back button while a handler is given, so that no earlier handler receives the press. Native modals
 * report it through their own `onRequestClose` instead.
 */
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

/** Does nothing, unlike backButton.web.ts: a phone's back button always closes what was opened last. */
export const letBackButtonCloseLayers = () => () => {};

/** Closes the app. In browsers, which can't do this, it is null. */
export const exitApp: (() => void) | null = () => BackHandler.exitApp();
