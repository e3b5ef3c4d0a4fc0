import type { PropsWithChildren } from 'react';
import type { ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** Gestures are recognised only inside such a view. */
export const GestureRoot = (props: PropsWithChildren<{ style: ViewStyle }>) => (
  <GestureHandlerRootView {...props} />
);
