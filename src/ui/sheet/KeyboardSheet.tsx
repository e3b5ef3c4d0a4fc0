/*
 * Shows its children in the nearest portal host, as a modal layer that makes everything below
 * inert. `KeyboardSheet` decides whether the layer exists and takes the back button, and
 * `KeyboardLayer` handles focus, the dialog role and the keyboard's inset.
 */
import { type PropsWithChildren, use } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useLayerFocus } from '@/services/device/input/surfaceFocus';
import { IsScreenOnTop, useLayerBack } from '../overlay/layers';
import { Portal } from '../overlay/Portal';
import { useImeInsetStyle } from './useImeInsetStyle';

type KeyboardSheetProps = PropsWithChildren<{
  visible: boolean;
  label?: string;
  onRequestClose?: () => void;
}>;

/**
 * A layer with text fields, such as a sheet. It ends where the keyboard begins. Content with an exit animation must
 * stay `visible` until that has ended.
 */
export function KeyboardSheet({ visible, label, onRequestClose, children }: KeyboardSheetProps) {
  const isOnTop = use(IsScreenOnTop);
  // While its screen is covered, the layer stays mounted but must leave the back button to others,
  // so it passes null. The hook comes before the early return because React needs the same hooks
  // in each render.
  useLayerBack(visible && isOnTop && onRequestClose ? onRequestClose : null);
  if (!visible) return null;

  return (
    <Portal modal>
      <KeyboardLayer label={label}>{children}</KeyboardLayer>
    </Portal>
  );
}

/**
 * As a separate component, it mounts with each opening, and its hooks run only while the layer
 * exists.
 */
function KeyboardLayer({ label, children }: PropsWithChildren<{ label?: string }>) {
  const insetStyle = useImeInsetStyle({ bottomInsetApplied: false });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, insetStyle]}>
      <View
        {...useLayerFocus(label)}
        role={label ? 'dialog' : undefined}
        aria-label={label}
        accessibilityViewIsModal
        style={styles.fill}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
