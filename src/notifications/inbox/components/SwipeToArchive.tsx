import Archive from 'lucide-react-native/icons/archive';
import { type PropsWithChildren, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useCopy } from '@/i18n/useCopy';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { Button } from '@/ui/controls/Button';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';

const ACTION_WIDTH = 88;

/** A row's swipe. Rows are recycled, so it snaps shut whenever the row shows something else. */
export function useSwipe(content: string) {
  const [methods, setMethods] = useState<SwipeableMethods | null>(null);
  const [swipe, setSwipe] = useState({ content, isOut: false });
  if (swipe.content !== content) setSwipe({ content, isOut: false });
  const snapShut = useEffectEvent(() => methods?.reset());
  useLayoutEffect(() => snapShut(), [content]);

  return {
    attach: setMethods,
    isOut: swipe.isOut,
    setOut: (isOut: boolean) => setSwipe((current) => ({ ...current, isOut })),
    close: () => methods?.close(),
  };
}

type Props = PropsWithChildren<{ swipe: ReturnType<typeof useSwipe>; onArchive: () => void }>;

export function SwipeToArchive({ swipe: { attach, isOut, setOut }, onArchive, children }: Props) {
  const { isRtl } = useReadingDirection();
  const renderAction = (progress: SharedValue<number>) => (
    <ArchiveAction progress={progress} rtl={isRtl} isReachable={isOut} onPress={onArchive} />
  );
  return (
    <Swipeable
      ref={attach}
      friction={2}
      leftThreshold={40}
      rightThreshold={40}
      overshootLeft={false}
      overshootRight={false}
      enableTrackpadTwoFingerGesture
      renderLeftActions={isRtl ? renderAction : undefined}
      renderRightActions={isRtl ? undefined : renderAction}
      onSwipeableOpenStartDrag={() => setOut(true)}
      onSwipeableClose={() => setOut(false)}
    >
      {children}
    </Swipeable>
  );
}

type ActionProps = { progress: SharedValue<number>; rtl: boolean; isReachable: boolean; onPress: () => void };

function ArchiveAction({ progress, rtl, isReachable, onPress }: ActionProps) {
  const { group } = useCopy(getNotificationCenterCopy);
  const following = useAnimatedStyle(() => {
    const hiddenShare = 1 - Math.min(Math.max(progress.get(), 0), 1);
    return { transform: [{ translateX: (rtl ? -ACTION_WIDTH : ACTION_WIDTH) * hiddenShare }] };
  });
  return (
    <Animated.View aria-hidden={!isReachable} style={following}>
      <Button
        label={group.archive}
        icon={Archive}
        iconSize={20}
        textSize={12}
        fill="inputSurface"
        color="foreground"
        tabIndex={isReachable ? 0 : -1}
        onPress={onPress}
        style={styles.action}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  action: {
    flex: 1,
    flexDirection: 'column',
    width: ACTION_WIDTH,
    minHeight: 60,
    gap: 4,
    paddingHorizontal: 4,
    borderRadius: 0,
  },
});
