import { useSharedValue } from 'react-native-reanimated';

/** A browser makes room for its keyboard itself. */
export const useKeyboardInset = () => useSharedValue(0);
