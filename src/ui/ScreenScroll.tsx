/*
 * Scrolls a screen's content, with the refresh control, bottom space and head that the surrounding
 * `ScreenContentContext` provides. Outside a provider the context is empty, so there is no head,
 * no refresh control and no extra bottom padding.
 */
import { type Ref, use } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { centredColumn } from './centredColumn';
import { useFocusInView } from './hooks/useFocusInView';
import { scrollbarGutter, scrollbarOffset } from './list/scrollbarSpace';
import { ScreenContentContext, ScrollingHead } from './ScreenContent';

type Props = Omit<ScrollViewProps, 'refreshControl'> & { ref?: Ref<ScrollView> };

/** The content of a screen that isn't a list. */
export function ScreenScroll({ ref, contentContainerStyle, children, ...scrollView }: Props) {
  const { refreshControl, bottom } = use(ScreenContentContext);
  // A scrollbar takes space from the content, but not from the screen's header. This aligns them again.
  const besideScrollbar = scrollView.showsVerticalScrollIndicator !== false && scrollbarOffset;
  // The order of props matters: `scrollView` comes after the defaults, so callers can override
  // them, while `style` is merged. The caller's `contentContainerStyle` goes on the inner view, so
  // that its padding doesn't move the head.
  return (
    <ScrollView
      ref={useFocusInView(ref)}
      keyboardShouldPersistTaps="handled"
      {...scrollDragProps()}
      refreshControl={refreshControl}
      {...scrollView}
      style={[scrollbarGutter, scrollView.style]}
      contentContainerStyle={[styles.content, centredColumn, besideScrollbar, { paddingBottom: bottom }]}
    >
      <ScrollingHead />
      <View style={[styles.content, contentContainerStyle]}>{children}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
