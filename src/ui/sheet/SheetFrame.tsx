import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { forgetLastPress } from '../controls/secondPress';
import { Backdrop } from '../overlay/Backdrop';
import { OverlayWindow } from '../overlay/OverlayWindow';
import { SurfaceBoundary } from '../overlay/SurfaceBoundary';
import { KeyboardSheet } from './KeyboardSheet';
import { SheetActionsContext } from './sheetActions';
import { useHeldHeight } from './useHeldHeight';
import { useSheetDismissPan } from './useSheetDismissPan';
import { useSheetHandoff } from './useSheetHandoff';
import { useUnsavedSheetGuard } from './useUnsavedSheetGuard';

export type SheetFrameProps = PropsWithChildren<{
  visible: boolean;
  /** Called after the sheet has closed. Set `visible` to false then, but keep the sheet mounted. */
  onClose: () => void;
  /** For screen readers, and for the question whether to discard unsaved content. */
  label?: string;
  /**
   * For a sheet with text fields: it ends where the keyboard begins. It is rendered in the nearest `PortalHost`, so a
   * native modal without a host of its own covers it, and it can't use the React contexts around its owner.
   */
  avoidKeyboard?: boolean;
  /** A share of the window's height, up to 1. By default, the content determines the height. */
  height?: number;
  /** The name of the shown page. Within a page, `useHeldHeight` keeps the sheet from shrinking. */
  page?: string;
  /** Keeps the user, but not the content, from closing the sheet. */
  locked?: boolean;
  /**
   * Whether there is unsaved content. The user is then asked before they close the sheet, but the content can close it
   * without a question. With "storedOnDevice", closing the browser's page asks nothing.
   */
  unsaved?: boolean | 'storedOnDevice';
  /**
   * Whether there is unsaved content that will still be there when the sheet opens again. Then only leaving the screen
   * below, or the browser's page, asks the user.
   */
  keepsContentWhenClosed?: boolean;
  /** Called before `onClose` if the user has discarded the unsaved content. */
  onDiscard?: () => void;
  /** If this returns false, the sheet stays open. */
  onBackdropPress?: () => boolean;
  backdropColor?: string;
  handleWidth?: number;
  /** For a sheet with inner pages. Replaces closing when the user presses back. */
  onBack?: () => void;
  /** How far a slow drag must move the sheet to close it, in points. */
  dismissDistance?: number;
  opensWithFade?: boolean;
  /** Set to false if the content sets its own height, as `SheetPages` does. */
  managesHeight?: boolean;
  style?: StyleProp<ViewStyle>;
}>;

/** The smallest space above the sheet, and below its content. */
const EDGE = 16;

/** The backdrop, surface, handle and animation of a sheet, for content that doesn't fit into a `BottomSheet`. */
export function SheetFrame(props: SheetFrameProps) {
  const { visible, onClose, label, avoidKeyboard = false, height, page, style, children } = props;
  const {
    locked = false,
    unsaved = false,
    keepsContentWhenClosed = false,
    onDiscard,
    onBackdropPress,
    backdropColor,
    onBack,
    managesHeight = true,
    handleWidth = 32,
  } = props;
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const pan = useSheetDismissPan(onClose, visible, props);
  const { handOff: closeThenRun, onDismiss } = useSheetHandoff(visible, pan.requestClose);
  const heldHeight = useHeldHeight(`${visible} ${page}`, { avoidKeyboard });
  // `dismiss` is for the user: it does nothing if the sheet is locked, and asks about unsaved content.
  const { requestClose: close, dismiss } = pan;
  // Asks before the user leaves the screen below.
  useUnsavedSheetGuard(visible && (unsaved || keepsContentWhenClosed), label, {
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
          // The keyboard and screen readers use the close button instead.
          pointerOnly
          color={backdropColor ?? colors.scrim}
          onPress={() => onBackdropPress?.() !== false && dismiss()}
        />
      </Animated.View>
      <Animated.View
        accessibilityViewIsModal
        onAccessibilityEscape={goBack}
        onLayout={managesHeight ? heldHeight.onLayout : undefined}
        style={[
          styles.sheet,
          {
            backgroundColor: colors.popover,
            borderColor: withAlpha(colors.border, 0.6),
            paddingBottom: Math.max(insets.bottom, EDGE),
          },
          height ? { height: height * window.height } : heldHeight.style,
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
        <SheetActionsContext value={{ ...pan, close, select: closeThenRun }}>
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

/** A press on a closing sheet is meant for what is behind it, so the user may repeat it at once. */
const ExitShield = ({ exit }: Pick<ReturnType<typeof useSheetDismissPan>, 'exit'>) =>
  useStore(exit, (kind) => kind !== 'none') && <Backdrop pointerOnly onPress={forgetLastPress} />;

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
