import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import {
  Easing,
  interpolate,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { createStore } from '@/services/createStore';
import { askToDiscard } from '../dialog/askToDiscard';
import { useReduceMotion } from '../motion/useReduceMotion';
import { afterMountCommit } from './afterMountCommit';
import {
  SHEET_ENTER_BACKDROP_MS,
  SHEET_ENTER_SPRING,
  SHEET_EXIT_BACKDROP_MS,
  SHEET_EXIT_MS,
  SHEET_TRAVEL_Y,
} from './motion';
import type { SheetFrameProps } from './SheetFrame';
import { shouldDismissFromOverscroll, shouldDismissSheet } from './sheetDismissal';

// With reduced motion, the sheet only fades. `Never` keeps the animation library from skipping that too.
const reduceMotion = ReduceMotion.Never;
// A sheet that overshoots would show the screen behind it at its lower edge.
const ENTER_SPRING = { ...SHEET_ENTER_SPRING, overshootClamping: true, reduceMotion };
const ENTER_FADE = { duration: SHEET_ENTER_BACKDROP_MS, reduceMotion };
const EXIT_FADE = { duration: SHEET_EXIT_BACKDROP_MS, reduceMotion };
const EXIT_SLIDE = { duration: SHEET_EXIT_MS, easing: Easing.in(Easing.cubic), reduceMotion };

/** A very tall sheet is still visible at the end of its way down, so it fades there. */
const FADE_OUT_RANGE = [SHEET_TRAVEL_Y - 80, SHEET_TRAVEL_Y];

type Options = Pick<
  SheetFrameProps,
  'locked' | 'dismissDistance' | 'opensWithFade' | 'unsaved' | 'onDiscard'
>;

/** "discard" also discards the sheet's unsaved input. */
type Exit = 'none' | 'close' | 'discard';

/**
 * Animates a sheet, also while the user drags it. After it has closed, `onClose` has to set `visible` to false:
 * below the screen → `enter` → open → `startExit` → `finishExit` → `onClose` → `reset` → below the screen
 */
export function useSheetDismissPan(onClose: () => void, visible = false, options: Options = {}) {
  const { locked = false, dismissDistance, opensWithFade = false, unsaved = false, onDiscard } = options;
  const onlyFades = useReduceMotion() || opensWithFade;
  const offset = useSharedValue(SHEET_TRAVEL_Y);
  const backdrop = useSharedValue(0);
  /** For the animation thread, which can't read `exit`. */
  const ignoresDrag = useSharedValue(false);
  // How far the list in the sheet was pulled down beyond its top, as a negative offset.
  const deepestPull = useRef(0);
  // These are stores because React Compiler allows no refs in gestures.
  const [exit] = useState(() => createStore<Exit>('none'));
  const [latestCallbacks] = useState(() => createStore({ onClose, onDiscard }));
  useLayoutEffect(() => latestCallbacks.set({ onClose, onDiscard }), [latestCallbacks, onClose, onDiscard]);

  const isClosing = () => exit.snapshot() !== 'none';
  const setExit = (kind: Exit) => {
    exit.set(kind);
    ignoresDrag.set(kind !== 'none');
  };

  const enter = useEffectEvent(() => {
    if (isClosing()) return;
    offset.set(onlyFades ? 0 : withSpring(0, ENTER_SPRING));
    backdrop.set(withTiming(1, ENTER_FADE));
  });

  const reset = useEffectEvent(() => {
    setExit('none');
    offset.set(SHEET_TRAVEL_Y);
    backdrop.set(0);
  });

  useLayoutEffect(() => {
    if (!visible) return;
    const cancelEntry = afterMountCommit(() => enter());
    return () => {
      cancelEntry();
      reset();
    };
  }, [visible]);

  const reopen = useEffectEvent(() => {
    if (!isClosing()) return;
    setExit('none');
    enter();
  });
  // If a sheet that is closing becomes locked, it opens again.
  useLayoutEffect(() => {
    if (locked) reopen();
  }, [locked]);

  const finishExit = () => {
    // The sheet may have opened again since the animation's last frame, and reset `exit`.
    const kind = exit.snapshot();
    if (kind === 'none') return;
    setExit('none');
    const callbacks = latestCallbacks.snapshot();
    if (kind === 'discard') callbacks.onDiscard?.();
    callbacks.onClose();
  };

  const startExit = (kind: Exit) => {
    if (isClosing()) return;
    setExit(kind);
    const onEnd = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(finishExit);
    };
    backdrop.set(withTiming(0, EXIT_FADE, onlyFades ? onEnd : undefined));
    if (!onlyFades) offset.set(withTiming(SHEET_TRAVEL_Y, EXIT_SLIDE, onEnd));
  };

  /** Closes the sheet, but asks first if it has unsaved input. */
  const dismiss = () => {
    if (locked || isClosing()) return;
    if (unsaved) askToDiscard(() => startExit('discard'));
    else startExit('close');
  };

  const endDrag = (distance: number, speed: number) => {
    if (isClosing()) return;
    const isDismissed = shouldDismissSheet(distance, speed, dismissDistance);
    // With unsaved input, the sheet moves back up for the question.
    if (!isDismissed || unsaved) offset.set(withSpring(0, ENTER_SPRING));
    if (isDismissed) dismiss();
  };

  const createDrag = () =>
    Gesture.Pan()
      .enabled(!locked)
      .failOffsetX([-24, 24])
      .onUpdate(({ translationY }) => {
        if (translationY > 0 && !ignoresDrag.get()) offset.set(translationY);
      })
      .onEnd(({ translationY, velocityY }) => {
        scheduleOnRN(endDrag, translationY, velocityY / 1000);
      });

  const sheetStyle = useAnimatedStyle(() => ({
    opacity: onlyFades ? backdrop.get() : interpolate(offset.get(), FADE_OUT_RANGE, [1, 0], 'clamp'),
    transform: [{ translateY: offset.get() }],
  }));
  const backdropStyle = useAnimatedStyle(() => ({ opacity: backdrop.get() }));

  return {
    exit,
    sheetStyle,
    backdropStyle,
    // For the sheet's handle. The content uses `createDrag`.
    dragGesture: createDrag().withTestId('sheet-drag').activeOffsetY(6),
    createDrag,
    /** Closes the sheet without a question, even if it is locked. */
    requestClose: () => startExit('close'),
    dismiss,
    onListBeginDrag: () => {
      deepestPull.current = 0;
    },
    onListScroll: (offsetY: number) => {
      deepestPull.current = Math.min(deepestPull.current, offsetY);
    },
    onListEndDrag: (offsetY: number) => {
      const deepest = Math.min(deepestPull.current, offsetY);
      deepestPull.current = 0;
      if (shouldDismissFromOverscroll(deepest)) dismiss();
    },
  };
}
