/*
 * Wraps the mode rows in a scroll view and draws a scrollbar beside them. The measured heights of
 * the view and its content set the thumb's size and range, and the scroll offset moves it. Drag
 * and scroll events also go to the sheet's actions, which need the current offset to tell a pull
 * at the top from ordinary scrolling.
 */
import { type PropsWithChildren, useState } from 'react';
import { Animated, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/**
 * Left free at both ends of the scrollbar, so it is subtracted twice from the track's height.
 */
const TRACK_INSET = 6;

/** The list of AI modes. Pulling it down at its top closes the sheet. Its scrollbar shows that there is more below. */
export function ModeListScroller({ children }: PropsWithChildren) {
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const { onListBeginDrag, onListScroll, onListEndDrag } = useSheetActions();
  // The lazy initialiser makes one value and keeps it across renders. Scrolling changes it without
  // rendering the rows again.
  const [offset] = useState(() => new Animated.Value(0));
  const [viewport, setViewport] = useState(0);
  const [content, setContent] = useState(0);

  const track = Math.max(viewport - 2 * TRACK_INSET, 0);
  // The thumb takes the visible share of the track, but at least 24. With a viewport of 400 and
  // content of 1000, the track is 388 and the thumb 155.2.
  const thumb = Math.max(24, (viewport / Math.max(content, 1)) * track);
  // In that example, offsets 0 to 600 move the thumb from 0 to 232.8. The lower bound of 1 keeps
  // the input range increasing when everything fits. Only the right end is clamped, so a bounce at
  // the top moves the thumb up, where the track cuts it off.
  const translateY = offset.interpolate({
    inputRange: [0, Math.max(content - viewport, 1)],
    outputRange: [0, track - thumb],
    extrapolateRight: 'clamp',
  });

  return (
    <View style={[styles.list, { maxHeight: 0.65 * window.height }]}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        alwaysBounceVertical
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        contentContainerStyle={styles.rows}
        onLayout={({ nativeEvent }) => setViewport(nativeEvent.layout.height)}
        onContentSizeChange={(_width, height) => setContent(height)}
        onScrollBeginDrag={onListBeginDrag}
        onScroll={({ nativeEvent: { contentOffset } }) => {
          offset.setValue(contentOffset.y);
          onListScroll(contentOffset.y);
        }}
        onScrollEndDrag={({ nativeEvent }) => onListEndDrag(nativeEvent.contentOffset.y)}
      >
        {children}
      </ScrollView>
      {viewport > 0 && content > viewport + 1 && (
        <View style={[styles.track, { height: track }]}>
          <Animated.View
            style={[
              styles.thumb,
              {
                height: thumb,
                backgroundColor: withAlpha(colors.mutedForeground, 0.4),
                transform: [{ translateY }],
              },
            ]}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexShrink: 1 },
  rows: { gap: 2 },
  track: {
    position: 'absolute',
    top: TRACK_INSET,
    end: 0,
    width: 3,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  thumb: { borderRadius: 2 },
});
