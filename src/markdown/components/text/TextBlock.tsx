import type { PropsWithChildren, Ref } from 'react';
import { View } from 'react-native';

/** One block of a text, with a space of `gap` above it. */
export const TextBlock = ({ gap, ref, children }: PropsWithChildren<{ gap: number; ref?: Ref<View> }>) => (
  <View ref={ref} style={{ marginTop: gap }}>
    {children}
  </View>
);
