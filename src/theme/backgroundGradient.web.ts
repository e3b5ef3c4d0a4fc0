import type { ViewStyle } from 'react-native';

/** Browsers have this property without its prefix, which React Native's types don't know. */
export const backgroundGradient = (backgroundImage: string): ViewStyle & { backgroundImage: string } => ({
  backgroundImage,
});
