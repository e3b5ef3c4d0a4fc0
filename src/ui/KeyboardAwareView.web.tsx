import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** `KeyboardWatch` makes room for a browser's keyboard. So the first screen needn't wait for the animation library. */
export const KeyboardAwareView = ({ children }: PropsWithChildren<{ bottomInsetApplied?: boolean }>) => (
  <View style={styles.fill}>{children}</View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
