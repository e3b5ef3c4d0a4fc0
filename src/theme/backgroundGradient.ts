import type { ViewStyle } from 'react-native';

/** Returns a style that puts a CSS gradient behind a view's content. */
export const backgroundGradient = (gradient: string): ViewStyle => ({
  experimental_backgroundImage: gradient,
});
