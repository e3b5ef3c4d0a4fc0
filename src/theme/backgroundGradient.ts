import type { ViewStyle } from 'react-native';

/** A CSS gradient behind a view's content. */
export const backgroundGradient = (gradient: string): ViewStyle => ({
  experimental_backgroundImage: gradient,
});
