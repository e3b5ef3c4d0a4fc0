import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** A browser makes room for its keyboard itself, and the first screen needn't wait for the animation library. */
export const KeyboardStage = ({ children }: PropsWithChildren<{ bottomInsetApplied?: boolean }>) => (
  <View style={styles.fill}>{children}</View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
