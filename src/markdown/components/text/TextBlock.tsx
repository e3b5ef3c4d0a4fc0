import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** One block of a text, with the space above it. */
export const TextBlock = ({ gap, children }: PropsWithChildren<{ gap: number }>) => (
  <View style={{ marginTop: gap }}>{children}</View>
);
