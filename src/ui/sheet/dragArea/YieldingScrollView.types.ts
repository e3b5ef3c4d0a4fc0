import type { ComponentPropsWithRef } from 'react';
import type { ScrollView } from 'react-native';
import type { NativeGesture } from 'react-native-gesture-handler';

/** A scroll view that leaves a downward drag at its top to the sheet around it. */
export type YieldingScrollViewProps = ComponentPropsWithRef<typeof ScrollView> & {
  /** Stands for its scrolling among the gestures. */
  gesture: NativeGesture;
  isAtTop: boolean;
};
