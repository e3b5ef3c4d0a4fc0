import { useWindowDimensions } from 'react-native';

/** A phone on its side, or a window enlarged to 200 %: what doesn't scroll would leave too little for the rest. */
export const useLowWindow = () => useWindowDimensions().height <= 480;

/** For what moves a field: a browser's keyboard may make the window low, but not the screen. */
export const useLowScreen = useLowWindow;
