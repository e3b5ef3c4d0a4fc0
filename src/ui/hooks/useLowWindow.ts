import { useWindowDimensions } from 'react-native';

/**
 * Whether the window is as low as a phone in landscape, or as one that is zoomed to 200 %. Headers should then scroll,
 * because they would leave too little space for the rest.
 */
export const useLowWindow = () => useWindowDimensions().height <= 480;

/** The same for layouts that move a text field. In browsers, an open keyboard doesn't change this value. */
export const useLowScreen = useLowWindow;
