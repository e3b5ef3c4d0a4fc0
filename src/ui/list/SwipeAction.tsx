import { type PropsWithChildren, type ReactNode, useEffectEvent, useLayoutEffect, useState } from 'react';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { swipesByTrackpad } from '@/services/device/input/sideSwipe';
import { useReadingDirection } from '../hooks/useReadingDirection';

const OPENS_AT = 40;

/** Rows are recycled, so the state of a swipe is reset when the `rowId` changes. */
export function useSwipe(rowId: string) {
  const [methods, setMethods] = useState<SwipeableMethods | null>(null);
  const [swipe, setSwipe] = useState({ rowId, isSwiped: false });
  if (swipe.rowId !== rowId) setSwipe({ rowId, isSwiped: false });
  const resetSwipe = useEffectEvent(() => methods?.reset());
  useLayoutEffect(() => resetSwipe(), [rowId]);

  return {
    setMethods,
    /**
     * True until the row is back in its place. The caller ignores presses meanwhile: browsers take the end of a swipe
     * for a click.
     */
    isSwiped: swipe.isSwiped,
    setSwiped: (isSwiped: boolean) => setSwipe((current) => ({ ...current, isSwiped })),
    close: () => methods?.close(),
  };
}

export type Swipe = ReturnType<typeof useSwipe>;

type SwipeActionProps = PropsWithChildren<{
  swipe: Swipe;
  action: ReactNode;
  width: number;
  onWillOpen?: () => void;
}>;

/**
 * A row that reveals an action when it is swiped. On Android, the Tab key would reach the action if it were rendered
 * before.
 */
export function SwipeAction({ swipe, action, width, onWillOpen, children }: SwipeActionProps) {
  const { setMethods, isSwiped, setSwiped } = swipe;
  const { isRtl } = useReadingDirection();
  const renderAction = (progress: SharedValue<number>) => (
    <SlidingAction progress={progress} distance={isRtl ? -width : width}>
      {isSwiped && action}
    </SlidingAction>
  );
  return (
    <Swipeable
      ref={setMethods}
      friction={2}
      leftThreshold={OPENS_AT}
      rightThreshold={OPENS_AT}
      overshootLeft={false}
      overshootRight={false}
      enableTrackpadTwoFingerGesture={swipesByTrackpad}
      renderLeftActions={isRtl ? renderAction : undefined}
      renderRightActions={isRtl ? undefined : renderAction}
      onSwipeableOpenStartDrag={() => setSwiped(true)}
      onSwipeableWillOpen={onWillOpen}
      onSwipeableClose={() => setSwiped(false)}
    >
      {children}
    </Swipeable>
  );
}

type SlidingActionProps = PropsWithChildren<{ progress: SharedValue<number>; distance: number }>;

/** Moves the action into view together with the row's end. */
function SlidingAction({ progress, distance, children }: SlidingActionProps) {
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: distance * (1 - Math.min(Math.max(progress.get(), 0), 1)) }],
  }));
  return <Animated.View style={[{ width: Math.abs(distance) }, slide]}>{children}</Animated.View>;
}
