import { useSharedValue } from 'react-native-reanimated';

/** `KeyboardWatch` makes room for a browser’s keyboard. */
export const useKeyboardInset = () => useSharedValue(0);
