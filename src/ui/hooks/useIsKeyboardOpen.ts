import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** Whether the phone's keyboard has opened since `watches` became true. Always false in browsers. */
export function useIsKeyboardOpen(watches = true) {
  const [isUp, setUp] = useState(false);
  useEffect(() => {
    if (!watches) return;
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => setUp(true)),
      Keyboard.addListener('keyboardDidHide', () => setUp(false)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
      setUp(false);
    };
  }, [watches]);
  return isUp;
}
