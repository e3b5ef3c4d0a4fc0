import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { KeyboardArea } from '@/services/device/screen/keyboardInset';
import { useImeInsetStyle } from './sheet/useImeInsetStyle';

/** Fills its parent down to the on-screen keyboard, and follows it. */
export const KeyboardStage = ({ children }: PropsWithChildren) => (
  <KeyboardArea>
    <Stage>{children}</Stage>
  </KeyboardArea>
);

function Stage({ children }: PropsWithChildren) {
  const insetStyle = useImeInsetStyle({ bottomInsetApplied: false });
  return <Animated.View style={[StyleSheet.absoluteFill, insetStyle]}>{children}</Animated.View>;
}
