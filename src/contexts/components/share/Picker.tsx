/*
 * Wraps the inline dropdown in a pill with a label and a chevron, and gives it typed values. The
 * selection belongs to the parent, which passes it in and also chooses the label.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import type { DropdownOption } from '@/ui/menu/DropdownMenu';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { Row } from '@/ui/Row';

/**
 * `Value` links the options, the selection and the callback, so a handler receives the exact union
 * of strings that its options offer.
 */
type Props<Value> = {
  label: string;
  accessibilityLabel: string;
  options: (DropdownOption & { value: Value })[];
  selectedValue?: Value;
  onSelect: (value: Value) => void;
  align?: 'left' | 'right';
  busy?: boolean;
  disabled?: boolean;
};

/** A small button that opens a menu. */
export function Picker<const Value extends string>({
  label,
  busy,
  disabled,
  onSelect,
  ...menu
}: Props<Value>) {
  const { colors } = useTheme();
  // The menu reports a plain string. The cast relies on that being the value of one of the
  // options, which the type limits to `Value`. `busy` both disables the menu and replaces the
  // chevron with a spinner.
  return (
    <InlineDropdown
      {...menu}
      menuWidth={260}
      disabled={busy || disabled}
      onSelect={(value) => onSelect(value as Value)}
      containerStyle={menu.align === 'left' && styles.start}
      triggerStyle={[styles.pill, { borderColor: colors.border, backgroundColor: colors.card }]}
    >
      <Row gap={4}>
        <Text size={13} weight="medium">
          {label}
        </Text>
        {busy ? (
          <ActivityIndicator color={colors.mutedForeground} />
        ) : (
          <Icon source={ChevronDown} size={14} color="mutedForeground" />
        )}
      </Row>
    </InlineDropdown>
  );
}

const styles = StyleSheet.create({
  start: { alignSelf: 'flex-start' },
  pill: { minHeight: 34, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 999, borderWidth: 1 },
});
