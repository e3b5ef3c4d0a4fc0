import { useWindowDimensions } from 'react-native';

/**
 * Whether the window is as low as a phone in landscape, or a window that is zoomed to 200 %. Whatever doesn't scroll
 * would leave too little space for the rest.
 */
export const useLowWindow = () => useWindowDimensions().height <= 480;

/** Use this if a field moves because of it. A browser's keyboard may make the window low, but not the screen. */
export const useLowScreen = useLowWindow;
