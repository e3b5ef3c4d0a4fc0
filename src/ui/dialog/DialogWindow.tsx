/*
 * Provides the frame that dialogs share: a centred card over a backdrop, which moves up for the
 * keyboard and stays within the safe area. Escape, a press outside and a close request of the
 * window end in the same `onCancel`, and so does the `onLeave` of the boundary around the content.
 * Nothing here hides the window, so the caller has to change `visible`. `DialogTexts` is separate,
 * so that each dialog can place its title and message inside its own scrolling area.
 */
import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '../controls/Text';
import { Backdrop, type BackdropProps } from '../overlay/Backdrop';
import { OverlayWindow } from '../overlay/OverlayWindow';
import { SurfaceBoundary } from '../overlay/SurfaceBoundary';
import { SheetFade } from '../sheet/SheetFade';

type DialogWindowProps = PropsWithChildren<{
  visible: boolean;
  /**
   * Names the window but isn't drawn by it, so the content has to show the title itself.
   */
  title: string;
  /** With `pointerOnly`, the keyboard and screen readers skip it, and use the dialog's buttons. */
  backdrop: Pick<BackdropProps, 'label' | 'pointerOnly'>;
  onCancel: () => void;
  onShow?: () => void;
}>;

/**
 * The smallest gap between the card and the safe area. The height limit of the card subtracts it
 * twice, for top and bottom: a window of 800 with insets of 47 and 34 leaves 800 - 81 - 32 = 687.
 */
const EDGE = 16;

/** `onCancel` is called for every way out but the buttons in `children`, such as Escape or a press outside. */
export function DialogWindow({ visible, title, backdrop, onCancel, onShow, children }: DialogWindowProps) {
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();

  return (
    <OverlayWindow visible={visible} label={title} onRequestClose={onCancel} onShow={onShow}>
      <SheetFade>
        <KeyboardAvoidingView behavior="padding" style={styles.window}>
          <View
            style={[styles.frame, { paddingTop: insets.top + EDGE, paddingBottom: insets.bottom + EDGE }]}
          >
            <View
              accessibilityViewIsModal
              onAccessibilityEscape={onCancel}
              style={[
                styles.card,
                {
                  backgroundColor: colors.popover,
                  borderColor: colors.border,
                  maxHeight: window.height - insets.top - insets.bottom - 2 * EDGE,
                },
              ]}
            >
              <SurfaceBoundary onLeave={onCancel}>{children}</SurfaceBoundary>
            </View>
          </View>
        </KeyboardAvoidingView>
        <Backdrop {...backdrop} color={colors.scrim} onPress={onCancel} />
      </SheetFade>
    </OverlayWindow>
  );
}

/**
 * An empty message is left out like a missing one, so it adds no gap below the title.
 */
export function DialogTexts({ title, message }: { title: string; message?: string }) {
  return (
    <View style={styles.texts}>
      <Text role="heading" size={25} weight="serif" align="start">
        {title}
      </Text>
      {message ? (
        <Text size={14} lineHeight={20} color="mutedForeground" align="start">
          {message}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * `window` and `frame` cover the whole screen above the backdrop, so both need `box-none`, or
 * presses beside the card would never reach it.
 */
const styles = StyleSheet.create({
  window: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  frame: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: EDGE,
    pointerEvents: 'box-none',
  },
  card: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 400,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  texts: { gap: 6 },
});
