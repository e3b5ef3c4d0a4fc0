import { Fragment } from 'react';
import { useSharedValue } from 'react-native-reanimated';

/** A browser makes room for its keyboard itself. */
export const KeyboardArea = Fragment;
export const useKeyboardInset = () => useSharedValue(0);
