import { ScrollView, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Row } from '../Row';
import { Pressable } from './Pressable';
import { Text } from './Text';
import type { Color } from './typography';

type UnderlinedTabsProps<Key> = {
  tabs: { key: Key; label: string; count?: number | string }[];
  value: Key;
  onChange: (key: Key) => void;
  gap?: number;
  textSize?: number;
  /** Of the chosen tab's count. */
  countColor?: Color;
};

/** They scroll sideways where a language or a text size needs more room than there is. */
export function UnderlinedTabs<Key extends string>(props: UnderlinedTabsProps<Key>) {
  const { tabs, value, onChange, gap = 24, textSize, countColor = 'mutedForeground' } = props;
  const { colors } = useTheme();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.bar, { borderColor: colors.border }]}
    >
      <Row role="tablist" gap={gap} style={styles.tabs}>
        {tabs.map(({ key, label, count }) => {
          const isChosen = key === value;
          return (
            <Pressable
              key={key}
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
                color={isChosen ? 'foreground' : 'mutedForeground'}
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
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0, borderBottomWidth: StyleSheet.hairlineWidth },
  tabs: { paddingHorizontal: 20 },
  tab: { minHeight: 44, justifyContent: 'center' },
  mark: { position: 'absolute', bottom: 0, start: 0, width: 20, height: 2, borderRadius: 1 },
});
