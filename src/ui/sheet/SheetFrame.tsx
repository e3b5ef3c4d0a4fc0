import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Backdrop } from '../overlay/Backdrop';
import { OverlayWindow } from '../overlay/OverlayWindow';
import { SurfaceBoundary } from '../overlay/SurfaceBoundary';
import { KeyboardSheet } from './KeyboardSheet';
import { SheetActionsContext } from './sheetActions';
import { useHeldHeight } from './useHeldHeight';
import { useSheetDismissPan } from './useSheetDismissPan';
import { useSheetHandoff } from './useSheetHandoff';
import { useUnsavedGuard } from './useUnsavedGuard';

export type SheetFrameProps = PropsWithChildren<{
  visible: boolean;
  /** Called once the sheet has left; set `visible` to false in it, and keep the sheet mounted. */
  onClose: () => void;
  /** What screen readers call the sheet. */
  label?: string;
  /**
   * For a sheet with text fields: it ends where the keyboard begins. It is then drawn in the portal
   * host, below any native window and outside the contexts around its owner.
   */
  avoidKeyboard?: boolean;
  /** A share of the window's height, up to 1. Without it the sheet is as tall as its content. */
  height?: number;
  /** A sheet doesn't shrink with its content, unless this changes: the page that it shows, say. */
  page?: string;
  /** The user can't close it meanwhile: backdrop, back button and handle do nothing. Its content still can. */
  locked?: boolean;
  /**
   * It holds what would be lost: every way in which the user closes it asks first. Its content closes it unasked. What
   * the device keeps beyond a restart is "kept", and a page may end over it.
   */
  unsaved?: boolean | 'kept';
  /** What it holds is there again when it opens the next time: closing it asks nothing, only leaving its page does. */
  isRemembered?: boolean;
  /** The user has let go of what was unsaved. Called once the sheet has left, before `onClose`. */
  onDiscard?: () => void;
  /** Asked at a press on the backdrop: false keeps the sheet open. */
  onBackdropPress?: () => boolean;
  backdropColor?: string;
  handleWidth?: number;
  /** For a sheet that shows an inner page: what the back button does instead of closing it. */
  onBack?: () => void;
  /** How far a slow drag must go to close the sheet. */
  dismissDistance?: number;
  /** It fades in and out in its place. */
  fades?: boolean;
  /** False where the content sets its own height, and the sheet follows it. */
  holdsHeight?: boolean;
  style?: StyleProp<ViewStyle>;
}>;

/** Clear space above the tallest sheet, and below the content where the device asks for none. */
const EDGE = 16;

/** A sheet's backdrop, surface, handle and motion, for one whose content is laid out unlike a `BottomSheet`'s. */
export function SheetFrame(props: SheetFrameProps) {
  const { visible, onClose, label, avoidKeyboard = false, height, page, style, children } = props;
  const {
    locked = false,
    unsaved = false,
    isRemembered = false,
    onDiscard,
    onBackdropPress,
    backdropColor,
    onBack,
    holdsHeight = true,
    handleWidth = 32,
  } = props;
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const pan = useSheetDismissPan(onClose, visible, props);
  const { handOff, onDismiss } = useSheetHandoff(visible, pan.requestClose);
  const held = useHeldHeight(`${visible} ${page}`, { avoidKeyboard });
  const { requestClose: close, dismiss } = pan;
  useUnsavedGuard(visible && (unsaved || isRemembered), label, {
    dismiss,
    discard() {
      onDiscard?.();
      onClose();
    },
  });
  const goBack = (!locked && onBack) || dismiss;

  const sheet = (
    <GestureHandlerRootView style={[styles.window, { paddingTop: insets.top + EDGE }]}>
      <Animated.View style={[StyleSheet.absoluteFill, pan.backdropStyle]}>
        <Backdrop
          hidden
          color={backdropColor ?? colors.scrim}
          onPress={() => onBackdropPress?.() !== false && dismiss()}
        />
      </Animated.View>
      <Animated.View
        accessibilityViewIsModal
        onAccessibilityEscape={goBack}
        onLayout={holdsHeight ? held.onLayout : undefined}
        style={[
          styles.sheet,
          {
            backgroundColor: colors.popover,
            borderColor: withAlpha(colors.border, 0.6),
            paddingBottom: Math.max(insets.bottom, EDGE),
          },
          height ? { height: height * window.height } : held.style,
          style,
          pan.sheetStyle,
        ]}
      >
        <GestureDetector gesture={pan.dragGesture}>
          <View aria-hidden style={styles.handle}>
            <View
              style={[
                styles.bar,
                { width: handleWidth, backgroundColor: withAlpha(colors.mutedForeground, 0.3) },
              ]}
            />
          </View>
        </GestureDetector>
        <SheetActionsContext value={{ ...pan, close, select: handOff }}>
          <SurfaceBoundary onLeave={close}>{children}</SurfaceBoundary>
        </SheetActionsContext>
      </Animated.View>
      <ExitShield exit={pan.exit} />
    </GestureHandlerRootView>
  );

  return avoidKeyboard ? (
    <KeyboardSheet visible={visible} label={label} onRequestClose={goBack}>
      {sheet}
    </KeyboardSheet>
  ) : (
    <OverlayWindow visible={visible} label={label} onRequestClose={goBack} onDismiss={onDismiss}>
      {sheet}
    </OverlayWindow>
  );
}

/** What is pressed while the sheet leaves is meant for what shows through it, never for its own fading controls. */
const ExitShield = ({ exit }: Pick<ReturnType<typeof useSheetDismissPan>, 'exit'>) =>
  useStore(exit, (way) => way !== 'none') && <Backdrop hidden onPress={() => {}} />;

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: 0,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  handle: { height: 20, alignItems: 'center', justifyContent: 'center' },
  bar: { height: 4, borderRadius: 2 },
});
