/*
 * Sets `gap` as a margin, which stays outside the view that `ref` measures.
 */
import type { PropsWithChildren, Ref } from 'react';
import { View } from 'react-native';

export const TextBlock = ({ gap, ref, children }: PropsWithChildren<{ gap: number; ref?: Ref<View> }>) => (
  <View ref={ref} style={{ marginTop: gap }}>
    {children}
  </View>
);
