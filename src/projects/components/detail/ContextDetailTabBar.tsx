/*
 * Draws a horizontally scrolling row of tabs and marks the active one with heavier text, a tinted
 * count and a short bar beneath it. It holds no state of its own: a press reports the tab's key
 * through `onChange`, and the highlight moves once the parent renders again with that key as
 * `activeTab`.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

type Props<Key> = {
  /**
   * Only an undefined `count` is left out, so a count of 0 still appears after the label.
   */
  tabs: { key: Key; label: string; count?: number }[];
  activeTab: Key;
  onChange: (key: Key) => void;
};

export function ContextDetailTabBar<Key extends string>({ tabs, activeTab, onChange }: Props<Key>) {
  const { colors } = useTheme();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.bar, { borderColor: colors.border }]}
    >
      <Row role="tablist" gap={22} style={styles.tabs}>
        {tabs.map(({ key, label, count }) => {
          const isActive = key === activeTab;
          return (
            <Pressable
              key={key}
              role="tab"
              selected={isActive}
              haptic="lightImpact"
              onPress={() => onChange(key)}
              style={styles.tab}
            >
              <Text
                size={14}
                weight={isActive ? 'semiBold' : 'medium'}
                color={isActive ? 'foreground' : 'mutedForeground'}
              >
                {label}
                {count === undefined ? null : (
                  <Text size={12} color={isActive ? 'primary' : 'mutedForeground'}>{`  ${count}`}</Text>
                )}
              </Text>
              {isActive ? <View style={[styles.mark, { backgroundColor: colors.primary }]} /> : null}
            </Pressable>
          );
        })}
      </Row>
    </ScrollView>
  );
}

/**
 * `bar` neither grows nor shrinks, because a scroll view would otherwise stretch along its
 * parent's column. `mark` is positioned absolutely, so that it moves no label when it appears.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0, borderBottomWidth: StyleSheet.hairlineWidth },
  tabs: { paddingHorizontal: 20 },
  tab: { minHeight: 44, justifyContent: 'center' },
  mark: { position: 'absolute', bottom: 0, start: 0, width: 20, height: 2, borderRadius: 1 },
});
