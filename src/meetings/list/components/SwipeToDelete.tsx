import Trash from 'lucide-react-native/icons/trash-2';
import { type PropsWithChildren, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';

const ACTION_WIDTH = 76;
const OPENS_AT = 40;

type SwipeToDeleteProps = PropsWithChildren<{
  /** Rows are recycled: with another id it is closed again. */
  id: string;
  label: string;
  onDelete: () => void;
  /** From the start of a swipe until the row is back: a browser takes the swipe's end for a click. */
  onSwiped: (isSwiped: boolean) => void;
}>;

export function SwipeToDelete({ id, label, onDelete, onSwiped, children }: SwipeToDeleteProps) {
  const { isRtl } = useReadingDirection();
  const swipeable = useRef<SwipeableMethods>(null);
  const reset = useEffectEvent(() => {
    swipeable.current?.reset();
    onSwiped(false);
  });
  useLayoutEffect(() => reset(), [id]);

  const renderAction = (progress: SharedValue<number>, _drag: unknown, { close }: SwipeableMethods) => (
    <DeleteAction
      label={label}
      progress={progress}
      side={isRtl ? -1 : 1}
      onPress={() => {
        close();
        onDelete();
      }}
    />
  );

  return (
    <Swipeable
      ref={swipeable}
      friction={2}
      leftThreshold={OPENS_AT}
      rightThreshold={OPENS_AT}
      overshootLeft={false}
      overshootRight={false}
      onSwipeableOpenStartDrag={() => onSwiped(true)}
      onSwipeableClose={() => onSwiped(false)}
      onSwipeableWillOpen={haptics.lightImpact}
      {...(isRtl ? { renderLeftActions: renderAction } : { renderRightActions: renderAction })}
    >
      {children}
    </Swipeable>
  );
}

type DeleteActionProps = { label: string; progress: SharedValue<number>; side: 1 | -1; onPress: () => void };

/** For fingers only: screen readers have the row's own action, and the keyboard the meeting's menu. */
function DeleteAction({ label, progress, side, onPress }: DeleteActionProps) {
  const { colors } = useTheme();
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: side * ACTION_WIDTH * (1 - Math.min(Math.max(progress.get(), 0), 1)) }],
  }));
  return (
    <Animated.View aria-hidden style={slide}>
      <Pressable
        tabIndex={-1}
        haptic="mediumImpact"
        onPress={onPress}
        style={[styles.action, { backgroundColor: colors.destructive }]}
      >
        <Icon source={Trash} size={18} color="destructiveForeground" />
        <Text size={12} weight="medium" color="destructiveForeground" align="center">
          {label}
        </Text>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  action: { flex: 1, width: ACTION_WIDTH, alignItems: 'center', justifyContent: 'center', gap: 4 },
});
