import { useSharedValue } from 'react-native-reanimated';

/** Always 0 in a browser, where `KeyboardWatch` shortens the page instead. */
export const useKeyboardInset = () => useSharedValue(0);
