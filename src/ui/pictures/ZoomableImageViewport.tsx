/*
 * Turns pinches, wheel pinches and drags into a transform of the children. The gestures write to
 * shared values, from which `contentStyle` builds the transform without another React render. Each
 * gesture starts from the saved values and stores its result there when it ends. Touch and wheel
 * share `zoom` and `endZoom`, so both keep the same limits.
 */
import { type PropsWithChildren, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useWheelPinch } from '@/services/device/input/wheelPinch';

const MIN_SCALE = 1;
const MAX_SCALE = 5;
/** If a pinch ends at or below this scale, the zoom is reset. */
const UNZOOMED_SCALE = 1.01;

type ZoomableImageViewportProps = PropsWithChildren<{ style?: StyleProp<ViewStyle> }>;

/** Two fingers zoom the content, and one moves it. */
export function ZoomableImageViewport({ style, children }: ZoomableImageViewportProps) {
  const scale = useSharedValue(1);
  // The saved values are those at the end of the last gesture.
  const savedScale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const savedX = useSharedValue(0);
  const savedY = useSharedValue(0);

  const zoom = (factor: number) => {
    'worklet';
    // From a saved scale of 2, a factor of 3 gives 6, which is cut to 5, and a factor of 0.25
    // gives 0.5, which is raised to 1.
    scale.set(Math.min(MAX_SCALE, Math.max(MIN_SCALE, savedScale.get() * factor)));
  };
  const endZoom = () => {
    'worklet';
    savedScale.set(scale.get());
    if (scale.get() > UNZOOMED_SCALE) return;
    scale.set(withTiming(1));
    x.set(withTiming(0));
    y.set(withTiming(0));
    // The saved values are reset at once, while the visible ones are still moving, so the next
    // gesture doesn't start from the old zoom.
    savedScale.set(1);
    savedX.set(0);
    savedY.set(0);
  };

  const viewport = useRef<View>(null);
  useWheelPinch(viewport, { onPinch: zoom, onEnd: endZoom });
  const pinch = Gesture.Pinch()
    .onUpdate((event) => zoom(event.scale))
    .onEnd(() => endZoom());

  const drag = Gesture.Pan()
    .maxPointers(1)
    .onUpdate((event) => {
      // The saved scale changes only when a pinch ends, so content that isn't zoomed yet stays
      // centred.
      if (savedScale.get() <= UNZOOMED_SCALE) return;
      x.set(savedX.get() + event.translationX);
      y.set(savedY.get() + event.translationY);
    })
    .onEnd(() => {
      if (savedScale.get() <= UNZOOMED_SCALE) return;
      savedX.set(x.get());
      savedY.set(y.get());
    });

  // The translation comes before the scale, so a drag of 10 points moves the content by 10 points
  // at every scale.
  const contentStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));

  return (
    <GestureHandlerRootView style={[styles.viewport, style]}>
      <GestureDetector gesture={Gesture.Simultaneous(pinch, drag)}>
        <View ref={viewport} collapsable={false} style={styles.content}>
          <Animated.View style={[styles.content, styles.centred, contentStyle]}>{children}</Animated.View>
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  viewport: { flex: 1, width: '100%', overflow: 'hidden' },
  content: { flex: 1, width: '100%' },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
