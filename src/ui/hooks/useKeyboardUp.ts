import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** Whether a phone's keyboard has come up since the watch began. A browser never says so. */
export function useKeyboardUp(watches = true) {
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
