/*
 * Shows a scrollable row of tabs, with a short line under the selected one. The owner holds the
 * selection: a press on another tab calls `onChange`, and the new `value` then moves the line and
 * scrolls the bar. Scrolling needs the bar's width, so the first scroll waits for its layout, and
 * a later change of width centres the tab again.
 */
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Row } from '../Row';
import { SideScroll } from '../SideScroll';
import { Pressable } from './Pressable';
import { Text } from './Text';
import type { Color } from './typography';

type UnderlinedTabsProps<Key> = {
  /**
   * A number is formatted for the user's language, and a string is shown as it is. Zero is shown
   * too: only an undefined count is left out.
   */
  tabs: { key: Key; label: string; count?: number | string }[];
  value: Key;
  onChange: (key: Key) => void;
  gap?: number;
  textSize?: number;
  /** The colours of the selected tab's label and of its count. */
  chosenColor?: Color;
  countColor?: Color;
};

/** Tabs that scroll horizontally if a language or a text size needs more space. */
export function UnderlinedTabs<Key extends string>(props: UnderlinedTabsProps<Key>) {
  const { formatNumber } = useLocalization();
  const { tabs, value, onChange, gap = 24, textSize } = props;
  const { chosenColor = 'foreground', countColor = 'mutedForeground' } = props;
  const { colors } = useTheme();
  const bar = useRef<ScrollView>(null);
  const [barWidth, setBarWidth] = useState(0);
  // Attached to the selected tab only. React moves it to the new tab before the effect runs, so
  // the effect measures the right one. If no tab matches `value`, it is null and nothing scrolls.
  const chosenTab = useRef<View>(null);
  const row = useRef<View>(null);

  // Scrolls the selected tab to the middle, so that its neighbours are visible.
  useEffect(() => {
    // The width is 0 before the first layout, and centring with it would scroll too far.
    if (!row.current || !barWidth) return;
    // Measured against the row, which moves with the content, so `left` doesn't depend on how far
    // the bar is scrolled. In a bar of 300 points, a tab of 80 at 400 gives 400 - 110 = 290. One
    // at 20 would give -90, which becomes 0.
    chosenTab.current?.measureLayout(row.current, (left, _top, width) =>
      bar.current?.scrollTo({ x: Math.max(0, left - (barWidth - width) / 2) }),
    );
  }, [value, barWidth]);

  return (
    <SideScroll
      ref={bar}
      onLayout={({ nativeEvent }) => setBarWidth(nativeEvent.layout.width)}
      style={[styles.bar, { borderColor: colors.border }]}
    >
      <Row ref={row} role="tablist" gap={gap} style={styles.tabs}>
        {tabs.map(({ key, label, count: given }) => {
          const count = typeof given === 'number' ? formatNumber(given) : given;
          const isChosen = key === value;
          return (
            <Pressable
              key={key}
              ref={isChosen ? chosenTab : undefined}
              role="tab"
              selected={isChosen}
              accessibilityLabel={count === undefined ? label : `${label}, ${count}`}
              haptic={isChosen ? undefined : 'lightImpact'}
              onPress={() => isChosen || onChange(key)}
              style={styles.tab}
            >
              <Text
                size={textSize}
                weight={isChosen ? 'semiBold' : 'medium'}
                color={isChosen ? chosenColor : 'mutedForeground'}
              >
                {label}
                {count === undefined ? null : (
                  <Text
                    size={12}
                    weight="medium"
                    color={isChosen ? countColor : 'mutedForeground'}
                  >{`  ${count}`}</Text>
                )}
              </Text>
              {isChosen ? <View style={[styles.mark, { backgroundColor: colors.primary }]} /> : null}
            </Pressable>
          );
        })}
      </Row>
    </SideScroll>
  );
}

/**
 * The mark is positioned absolutely, so it adds no height and the labels don't shift when the
 * selection moves.
 */
const styles = StyleSheet.create({
  bar: { borderBottomWidth: StyleSheet.hairlineWidth },
  tabs: { paddingHorizontal: 20 },
  tab: { minHeight: 44, justifyContent: 'center' },
  mark: { position: 'absolute', bottom: 0, start: 0, width: 20, height: 2, borderRadius: 1 },
});
