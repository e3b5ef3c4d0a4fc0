import { Animated, Easing, type GestureResponderEvent, Keyboard, PanResponder } from 'react-native';
import { createStore } from '@/services/createStore';
import { hasNativeDriver as useNativeDriver } from '@/services/device/screen/nativeDriver';
import { haptics } from '@/services/device/system/haptics';
import { patch, type Stop } from '@/services/watchStores';
import { afterMountCommit } from '@/ui/sheet/afterMountCommit';
import {
  SHEET_ENTER_BACKDROP_MS,
  SHEET_ENTER_SPRING_LEGACY,
  SHEET_EXIT_BACKDROP_MS,
  SHEET_EXIT_MS,
} from '@/ui/sheet/motion';

export const drawerWidth = (windowWidth: number) => Math.min(0.84 * windowWidth, 360);

/** `speed` is in points per millisecond. */
const isFullSwipe = (distance: number, speed: number, width: number) => distance > 0.3 * width || speed > 0.5;

/** In the open drawer, a mouse selects text instead of moving the drawer. */
const isMouse = ({ nativeEvent }: GestureResponderEvent) =>
  'type' in nativeEvent && nativeEvent.type === 'mousemove';

/** A closing drawer is removed after this time at the latest, even if the end of its animation is never reported. */
const SAFETY_NET_MS = SHEET_EXIT_MS + 60;

/** For something that would disturb the closing animation. */
export function afterClosing(run: () => void) {
  setTimeout(run, SHEET_EXIT_MS);
}

export type DrawerOwner = {
  width: number;
  isMotionReduced: boolean;
  onOpen: () => void;
  onClose: () => void;
  onHidden: () => void;
};

const HIDDEN = { isMounted: false, isListReady: false };

export type DrawerMotion = ReturnType<typeof createDrawerMotion>;

/**
 * Moves the drawer that lists the chats. Its component (the owner) calls `open` and `close`. A swipe only calls the
 * owner's `onOpen` or `onClose`, which lead to these calls.
 */
export function createDrawerMotion(initialOwner: DrawerOwner) {
  let owner = initialOwner;
  /** "dragged": by a swipe from the edge of the screen. */
  let phase: 'closed' | 'dragged' | 'open' = 'closed';
  const offset = new Animated.Value(-owner.width);
  const backdrop = new Animated.Value(0);
  /** The list is rendered after the drawer has begun to move, as its layout would delay that. */
  const shown = createStore(HIDDEN);

  function setPosition(x: number) {
    const left = Math.min(0, x);
    offset.setValue(left);
    backdrop.setValue(Math.max(0, 1 + left / owner.width));
  }

  function mount() {
    offset.stopAnimation();
    backdrop.stopAnimation();
    if (!shown.snapshot().isMounted) setPosition(-owner.width);
    patch(shown, { isMounted: true });
  }

  /** Removes the drawer after an animation that has closed it. */
  function hide() {
    if (phase !== 'closed' || !shown.snapshot().isMounted) return;
    setPosition(-owner.width);
    shown.set(HIDDEN);
    owner.onHidden();
  }

  function animate(to: 'in' | 'out', fadeMs: number, slide: 'spring' | 'accelerate' = 'spring') {
    const toValue = to === 'in' ? 0 : -owner.width;
    if (owner.isMotionReduced) {
      setPosition(toValue);
      return hide();
    }
    Animated.parallel([
      slide === 'spring'
        ? Animated.spring(offset, { toValue, ...SHEET_ENTER_SPRING_LEGACY, useNativeDriver })
        : Animated.timing(offset, {
            toValue,
            duration: SHEET_EXIT_MS,
            easing: Easing.in(Easing.cubic),
            useNativeDriver,
          }),
      Animated.timing(backdrop, { toValue: to === 'in' ? 1 : 0, duration: fadeMs, useNativeDriver }),
    ]).start(({ finished }) => finished && hide());
  }

  function open(): Stop {
    phase = 'open';
    Keyboard.dismiss();
    mount();
    let frame = 0;
    const cancel = afterMountCommit(() => {
      animate('in', SHEET_ENTER_BACKDROP_MS);
      frame = requestAnimationFrame(() => patch(shown, { isListReady: true }));
    });
    return () => {
      cancel();
      cancelAnimationFrame(frame);
    };
  }

  function close(): Stop | undefined {
    phase = 'closed';
    if (!shown.snapshot().isMounted) return undefined;
    Keyboard.dismiss();
    animate('out', SHEET_EXIT_BACKDROP_MS, 'accelerate');
    const safetyNet = setTimeout(hide, SAFETY_NET_MS);
    return () => clearTimeout(safetyNet);
  }

  function requestClose() {
    if (phase === 'open') owner.onClose();
  }

  function closeWithVibration() {
    haptics.lightImpact();
    requestClose();
  }

  function endEdgeSwipe(opens: boolean) {
    phase = 'closed';
    if (!opens) return animate('out', 200);
    haptics.lightImpact();
    owner.onOpen();
  }

  const edgeSwipe = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => dx > 10 && Math.abs(dy) < 20,
    onPanResponderGrant() {
      phase = 'dragged';
      mount();
    },
    onPanResponderMove: (_, { dx }) => setPosition(dx - owner.width),
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: (_, { dx, vx }) => endEdgeSwipe(isFullSwipe(dx, vx, owner.width)),
    onPanResponderTerminate: () => endEdgeSwipe(false),
  });

  function springBack() {
    if (phase === 'open') animate('in', 150);
  }

  const panelSwipe = PanResponder.create({
    onMoveShouldSetPanResponder: (event, { dx, dy }) => dx < -12 && Math.abs(dy) < 15 && !isMouse(event),
    onPanResponderMove: (_, { dx }) => setPosition(dx),
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: (_, { dx, vx }) =>
      isFullSwipe(-dx, -vx, owner.width) ? closeWithVibration() : springBack(),
    onPanResponderTerminate: springBack,
  });

  return {
    offset,
    backdrop,
    shown,
    open,
    close,
    requestClose,
    closeWithVibration,
    edgeHandlers: edgeSwipe.panHandlers,
    panelHandlers: panelSwipe.panHandlers,
    setOwner(next: DrawerOwner) {
      owner = next;
    },
  };
}
