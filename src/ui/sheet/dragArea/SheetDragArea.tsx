import {
  type ComponentPropsWithRef,
  createContext,
  type PropsWithChildren,
  use,
  useEffect,
  useState,
} from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, type NativeGesture, PointerType } from 'react-native-gesture-handler';
import { createStore, type Store, useStore } from '@/services/createStore';
import { useSheetActions } from '../sheetActions';
import { YieldingScrollView } from './YieldingScrollView';

type Scrolling = { gesture: NativeGesture; isAtTop: Store<boolean> };

const ScrollingContext = createContext<Scrolling | null>(null);

/** Lets the user drag a sheet down from anywhere, while the `DragAreaScrollView` inside is at its top. */
export function SheetDragArea({ enabled = true, children }: PropsWithChildren<{ enabled?: boolean }>) {
  const { createDrag } = useSheetActions();
  const [scrolling] = useState(() => ({ gesture: Gesture.Native(), isAtTop: createStore(true) }));
  const isAtTop = useStore(scrolling.isAtTop);

  const drag = createDrag()
    .withTestId('sheet-content-drag')
    .enabled(enabled && isAtTop)
    .activeOffsetY(10)
    .failOffsetY(-10)
    // The list reacts to a touch first, and would otherwise cancel the drag.
    .simultaneousWithExternalGesture(scrolling.gesture)
    .onTouchesDown(({ pointerType }, state) => {
      'worklet';
      // With a mouse, a drag here would end as a click on the row below it.
      if (pointerType === PointerType.MOUSE) state.fail();
    });

  return (
    <GestureDetector gesture={drag} userSelect="auto">
      <View collapsable={false} style={styles.area}>
        <ScrollingContext value={scrolling}>{children}</ScrollingContext>
      </View>
    </GestureDetector>
  );
}

/**
 * The scroll view in a `SheetDragArea`, which supports only one at a time. Lists take it as their
 * `renderScrollComponent`.
 */
export function DragAreaScrollView({ onScroll, ...scrollView }: ComponentPropsWithRef<typeof ScrollView>) {
  const scrolling = use(ScrollingContext);
  if (!scrolling) throw new Error('A DragAreaScrollView requires a SheetDragArea');
  const { gesture, isAtTop } = scrolling;
  useEffect(() => () => isAtTop.set(true), [isAtTop]);

  return (
    <YieldingScrollView
      {...scrollView}
      gesture={gesture}
      isAtTop={useStore(isAtTop)}
      scrollEventThrottle={16}
      onScroll={(event) => {
        isAtTop.set(event.nativeEvent.contentOffset.y <= 0);
        onScroll?.(event);
      }}
    />
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
