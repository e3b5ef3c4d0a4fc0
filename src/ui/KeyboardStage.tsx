import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { KeyboardArea } from '@/services/device/input/keyboardInset';
import { useImeInsetStyle } from './sheet/useImeInsetStyle';

type Props = PropsWithChildren<{
  /** Its parent keeps clear of the bottom safe area already. */
  bottomInsetApplied?: boolean;
}>;

/** Fills its parent down to the on-screen keyboard, and follows it. */
export const KeyboardStage = (props: Props) => (
  <KeyboardArea>
    <Stage {...props} />
  </KeyboardArea>
);

function Stage({ bottomInsetApplied = false, children }: Props) {
  const insetStyle = useImeInsetStyle({ bottomInsetApplied });
  return <Animated.View style={[StyleSheet.absoluteFill, insetStyle]}>{children}</Animated.View>;
}
