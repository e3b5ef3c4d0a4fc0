/*
 * Draws a row of text tabs with a short coloured mark under the chosen one. It keeps no state: the
 * parent passes the chosen value and must update it when `onChange` reports a press. Tab values
 * also serve as React keys, so they must be unique.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

type UnderlinedTabsProps<Tab> = {
  tabs: { value: Tab; label: string; count?: number }[];
  value: Tab;
  onChange: (value: Tab) => void;
};

export function UnderlinedTabs<Tab extends string>({
  tabs,
  value: chosen,
  onChange,
}: UnderlinedTabsProps<Tab>) {
  const { colors } = useTheme();
  const { formatNumber } = useCopy(getMeetingDetailCopy);

  return (
    <Row role="tablist" gap={24} style={[styles.tabs, { borderColor: colors.border }]}>
      {tabs.map(({ value, label, count = 0 }) => {
        const isSelected = value === chosen;
        // 100 gives "99+". A count of 0, also used if none is given, is left out of both the
        // visible text and the spoken label.
        const countText = count > 99 ? `${formatNumber(99)}+` : formatNumber(count);
        // A press on the chosen tab does nothing: it neither vibrates nor calls `onChange`.
        return (
          <Pressable
            key={value}
            role="tab"
            selected={isSelected}
            accessibilityLabel={count > 0 ? `${label}, ${countText}` : label}
            haptic={isSelected ? undefined : 'lightImpact'}
            onPress={() => isSelected || onChange(value)}
            style={styles.tab}
          >
            <Text
              weight={isSelected ? 'semiBold' : 'medium'}
              color={isSelected ? 'foreground' : 'mutedForeground'}
            >
              {label}
              {count > 0 ? (
                <Text size={12} weight="medium" color="mutedForeground">{`  ${countText}`}</Text>
              ) : null}
            </Text>
            {isSelected ? <View style={[styles.mark, { backgroundColor: colors.primary }]} /> : null}
          </Pressable>
        );
      })}
    </Row>
  );
}

/**
 * The mark is positioned absolutely, so it doesn't move the label when the choice changes. `start`
 * lets it follow the reading direction.
 */
const styles = StyleSheet.create({
  tabs: { paddingHorizontal: 20, borderBottomWidth: StyleSheet.hairlineWidth },
  tab: { minHeight: 44, flexShrink: 1, justifyContent: 'center' },
  mark: { position: 'absolute', bottom: 0, start: 0, width: 20, height: 2, borderRadius: 1 },
});
