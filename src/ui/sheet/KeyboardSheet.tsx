import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { KeyboardArea } from '@/services/device/input/keyboardInset';
import { useBackButton } from '@/services/device/screen/backButton';
import { Portal } from '../overlay/Portal';
import { useImeInsetStyle } from './useImeInsetStyle';

type KeyboardSheetProps = PropsWithChildren<{
  visible: boolean;
  /** What screen readers call the sheet. */
  label?: string;
  onRequestClose?: () => void;
}>;

/**
 * The layer of a hand-built sheet with text fields: it rises with the keyboard. It brings no motion;
 * a sheet with an exit stays `visible` until that has ended.
 */
export function KeyboardSheet({ visible, label, onRequestClose, children }: KeyboardSheetProps) {
  useBackButton(visible && onRequestClose ? onRequestClose : null);
  if (!visible) return null;

  return (
    <Portal modal>
      <KeyboardArea>
        <KeyboardLayer label={label}>{children}</KeyboardLayer>
      </KeyboardArea>
    </Portal>
  );
}

function KeyboardLayer({ label, children }: PropsWithChildren<{ label?: string }>) {
  const insetStyle = useImeInsetStyle({ bottomInsetApplied: false });
  return (
    <Animated.View
      role={label ? 'dialog' : undefined}
      aria-label={label}
      accessibilityViewIsModal
      style={[StyleSheet.absoluteFill, insetStyle]}
    >
      {children}
    </Animated.View>
  );
}
