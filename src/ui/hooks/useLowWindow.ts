import { useWindowDimensions } from 'react-native';

/**
 * Whether the window is as low as a phone in landscape. Headers should then scroll, to leave enough space for the rest.
 */
export const useLowWindow = () => useWindowDimensions().height <= 480;

/** The window's height without an open keyboard. */
export const useHeightWithoutKeyboard = () => useWindowDimensions().height;

/** For layouts that move a text field. An open keyboard doesn't change this. */
export const useLowScreen = useLowWindow;
