import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useImeInsetStyle } from './sheet/useImeInsetStyle';

type Props = PropsWithChildren<{
  /** Whether the parent already leaves out the safe area at the bottom. */
  bottomInsetApplied?: boolean;
}>;

/** Fills its parent down to the on-screen keyboard, and moves with it. */
export const KeyboardAwareView = ({ bottomInsetApplied = false, children }: Props) => (
  <View style={styles.fill}>
    <Animated.View style={[StyleSheet.absoluteFill, useImeInsetStyle({ bottomInsetApplied })]}>
      {children}
    </Animated.View>
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
