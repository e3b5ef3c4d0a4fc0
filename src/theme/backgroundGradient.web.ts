import type { ViewStyle } from 'react-native';

/** The browser knows the property without its prefix, which React Native's types don't. */
export const backgroundGradient = (backgroundImage: string): ViewStyle & { backgroundImage: string } => ({
  backgroundImage,
});
