/*
 * Wraps the app's pressable controls so that they shrink to 97% while they are held. `Scaling`
 * owns the animated value and gives the press handlers to its child function, which spreads them
 * over the control.
 */
import { type ReactNode, useState } from 'react';
import { Animated } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { IconButton, type IconButtonProps } from '@/ui/controls/IconButton';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';

/**
 * These are spread after the caller's props, so a caller's own `onPressIn`, `onPressOut` or
 * `feedback` has no effect.
 */
type Press = Pick<PressableProps, 'onPressIn' | 'onPressOut' | 'feedback'>;

/** Makes a control shrink while it is pressed. */
function Scaling({ children }: { children: (press: Press) => ReactNode }) {
  // Created once per mount. A new value on each render would lose a spring in progress.
  const [scale] = useState(() => new Animated.Value(1));
  const springTo = (toValue: number) => () =>
    Animated.spring(scale, {
      toValue,
      damping: 20,
      stiffness: 320,
      useNativeDriver: hasNativeDriver,
    }).start();
  return (
    <Animated.View style={{ transform: [{ scale }] }}>
      {children({ feedback: 'none', onPressIn: springTo(0.97), onPressOut: springTo(1) })}
    </Animated.View>
  );
}

export const ScalePressable = (props: PressableProps) => (
  <Scaling>{(press) => <Pressable {...props} {...press} />}</Scaling>
);

/**
 * `pill` comes before the props, so a caller can override it.
 */
export const ScaleButton = (props: ButtonProps) => (
  <Scaling>{(press) => <Button pill {...props} {...press} />}</Scaling>
);

export const ScaleIconButton = (props: IconButtonProps) => (
  <Scaling>{(press) => <IconButton {...props} {...press} />}</Scaling>
);
