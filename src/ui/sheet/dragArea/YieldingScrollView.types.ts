import type { ComponentPropsWithRef } from 'react';
import type { ScrollView } from 'react-native';
import type { NativeGesture } from 'react-native-gesture-handler';

/** A scroll view that leaves a downward drag to the sheet around it while it is at its top. */
export type YieldingScrollViewProps = ComponentPropsWithRef<typeof ScrollView> & {
  /** The gesture of its own scrolling. */
  gesture: NativeGesture;
  isAtTop: boolean;
};
