/*
 * Renders the drawer with the chat history and connects its state, movement and actions. The store
 * and the motion are created once and handed down to the content and the sheets. The parent's
 * `isOpen` starts the opening or closing, but the motion's own `isMounted` decides whether the
 * overlay is rendered, so the overlay can stay while it slides out or follows a swipe. `onHidden`
 * then resets the store for the next opening.
 */
import { type PropsWithChildren, type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDrawerActions } from '@/chat/history/stores/drawerActions';
import { createDrawerMotion, type DrawerMotion, drawerWidth } from '@/chat/history/stores/drawerMotion';
import { createDrawerStore, resetAfterClosing } from '@/chat/history/stores/drawerState';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useStore } from '@/services/createStore';
import { followsSwipe } from '@/services/device/input/sideSwipe';
import { swipeStrip } from '@/services/device/screen/swipeStrip';
import { patch } from '@/services/watchStores';
import { GradientBackground } from '@/theme/GradientBackground';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { useTemporaryFlag } from '@/ui/hooks/useTemporaryFlag';
import { lazyPanel } from '@/ui/lazyPanel';
import { lazySheet } from '@/ui/lazyPart';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Backdrop } from '@/ui/overlay/Backdrop';
import { modalLayerCount } from '@/ui/overlay/layers';
import { Portal } from '@/ui/overlay/Portal';
import { ChatHistorySkeletonItems } from './ChatHistorySkeletonItems';
import type { DrawerDestinations } from './DrawerContent';

const DrawerContent = lazyPanel(() => import('./DrawerContent'), 'DrawerContent', ChatHistorySkeletonItems);
const DrawerSheets = lazySheet(() => import('./DrawerSheets'), 'DrawerSheets');

const NOTICE_MS = 2600;

type Props = DrawerDestinations & {
  isOpen: boolean;
  /** Called when the user swipes from the edge of the screen. */
  onOpen: () => void;
  onClose: () => void;
  currentChatId: string | null;
};

/** While the drawer is closed, only a strip for the swipe that opens it is rendered. */
export function ChatHistoryDrawer({ isOpen, onOpen, onClose, currentChatId, ...destinations }: Props) {
  // The function is passed, not called, so that React creates the store only for the first render.
  const [drawer] = useState(createDrawerStore);
  const width = drawerWidth(useWindowDimensions().width);
  const isMotionReduced = useReduceMotion();
  const owner = { width, isMotionReduced, onOpen, onClose, onHidden: () => resetAfterClosing(drawer) };
  // Only the first `owner` is used here. Later ones arrive through the layout effect below, which
  // React runs before the effect that opens or closes, so the animation already works with the
  // current width and callbacks.
  const [motion] = useState(() => createDrawerMotion(owner));
  // Swipes and animations have to call the latest callbacks.
  useLayoutEffect(() => motion.setOwner(owner));
  // Also runs after the first render, so `close` has to cope with a drawer that was never open.
  useEffect(() => (isOpen ? motion.open() : motion.close()), [motion, isOpen]);

  const { isMounted, isListReady } = useStore(motion.shown);
  const hasSheet = useStore(drawer, ({ sheet }) => sheet !== null);
  // The strip isn't rendered while a sheet or a dialog covers it, but stays once a swipe has begun on it (`isMounted`).
  const isStripCovered = useStore(modalLayerCount, (count) => count > 0) && !isMounted;
  const [showsNotice, showNotice] = useTemporaryFlag(NOTICE_MS);
  // Deleting the chat that is open selects null, which leads to an empty conversation instead of a
  // deleted one. Deleting another chat leaves the selection as it is.
  const actions = useDrawerActions(drawer, {
    onDeleted: (chatId) => chatId === currentChatId && destinations.onSelectChat(null),
    onRemovedFromFolder: showNotice,
  });

  return (
    <>
      {isOpen || isStripCovered ? null : (
        <View
          testID="drawer-edge"
          {...swipeStrip}
          {...motion.edgeHandlers}
          style={[styles.edge, followsSwipe]}
        />
      )}
      {isMounted && (
        <Portal modal={isOpen}>
          <Overlay
            motion={motion}
            isOpen={isOpen}
            width={width}
            sheets={
              <DrawerSheets
                visible={hasSheet}
                {...{ drawer, actions }}
                onClose={() => patch(drawer, { sheet: null })}
              />
            }
          >
            <DrawerContent
              {...{ drawer, motion, actions, destinations, isOpen, isListReady, currentChatId }}
            />
            {showsNotice && <FolderNotice />}
          </Overlay>
        </Portal>
      )}
    </>
  );
}

type OverlayProps = PropsWithChildren<{
  motion: DrawerMotion;
  /**
   * False while the overlay is still rendered but on its way out, or only pulled in by a swipe.
   */
  isOpen: boolean;
  width: number;
  /** Rendered outside the panel, which would treat touches on them as swipes. */
  sheets: ReactNode;
}>;

/**
 * Stacks the backdrop, the panel and the sheets, in this order. When `isOpen` is false the overlay
 * may still be visible, but it lets touches through to the chat and is no longer modal for screen
 * readers. The insets are margins inside the panel, so its background reaches the edges of the
 * screen while the content stays clear of them.
 */
function Overlay({ motion, isOpen, width, sheets, children }: OverlayProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { top, bottom, left } = useSafeAreaInsets();
  const focus = useKeepFocusInside(isOpen);
  // Fetches the code of the sheets as soon as the overlay appears, so that the first sheet needn't
  // wait for it. `void` makes the effect return undefined, since React would take any other result
  // for a cleanup function.
  useEffect(() => void DrawerSheets.preload(), []);

  return (
    <View
      {...focus}
      role="dialog"
      aria-label={t('sidebar.allChats')}
      accessibilityViewIsModal={isOpen}
      onAccessibilityEscape={motion.requestClose}
      style={[styles.overlay, !isOpen && styles.untouchable]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: motion.backdrop }]}>
        <Backdrop pointerOnly color={colors.scrim} onPress={motion.closeWithVibration} />
      </Animated.View>
      <Animated.View
        {...motion.panelHandlers}
        style={[
          styles.panel,
          followsSwipe,
          { width, borderColor: colors.border, transform: [{ translateX: motion.offset }] },
        ]}
      >
        <GradientBackground surface="sidebar" />
        <View style={[styles.fill, { marginTop: top, marginBottom: bottom, marginLeft: left }]}>
          {children}
        </View>
      </Animated.View>
      {sheets}
    </View>
  );
}

/**
 * Ignores touches, so the rows beneath it stay usable. The live region has screen readers announce
 * the text without moving the focus.
 */
function FolderNotice() {
  const { colors } = useTheme();
  const { t } = useLocalization();
  return (
    <View style={[styles.notice, styles.untouchable, { backgroundColor: colors.foreground }]}>
      <Text role="status" aria-live="polite" size={13} weight="medium" color="background" numberOfLines={1}>
        {t('sidebar.removedFromFolder')}
      </Text>
    </View>
  );
}

/**
 * `zIndex` lifts the strip above the chat screen beside it. The panel has no width here, because
 * that depends on the window and is added in `Overlay`.
 */
const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 20, zIndex: 10 },
  overlay: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  untouchable: { pointerEvents: 'none' },
  fill: { flex: 1 },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    borderRightWidth: StyleSheet.hairlineWidth,
    boxShadow: '2px 0 16px rgba(0, 0, 0, 0.14)',
  },
  notice: {
    position: 'absolute',
    bottom: 96,
    alignSelf: 'center',
    maxWidth: '88%',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 999,
  },
});
