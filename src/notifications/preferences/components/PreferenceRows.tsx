/*
 * Lays out the rows of the notification settings: a titled card, a switch row, a link row that
 * shows its current value, and a group of checkbox chips. They hold no settings of their own:
 * values come in as props, and presses go back through callbacks. When `useIsCompact` is true, the
 * rows stack their parts instead of placing them side by side, and drop the flex, wrapping and
 * width limits meant for a line.
 */
import Check from 'lucide-react-native/icons/check';
import { Children, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Chevron } from '@/ui/controls/Chevron';
import { Chip } from '@/ui/controls/Chip';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Switch } from '@/ui/controls/Switch';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';

const Label = ({ children }: { children: string }) => (
  <Text size={14} weight="medium" align="start">
    {children}
  </Text>
);

/** A card whose rows have thin lines between them. */
export function PreferenceSection({
  title,
  note,
  children,
}: PropsWithChildren<{ title?: string; note?: string }>) {
  const { colors } = useTheme();
  // `Children.map` passes empty children as well and counts them in `index`. A row hidden by a
  // condition gets no wrapper and no line, but a conditional row belongs after one that always
  // shows: if the first child were empty, the second would have a line at the top of the card.
  return (
    <View style={styles.section}>
      {title ? (
        <View style={styles.heading}>
          <Text role="heading" size={14} weight="semiBold" align="start">
            {title}
          </Text>
          {note ? <SecondaryText align="start">{note}</SecondaryText> : null}
        </View>
      ) : null}
      <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
        {Children.map(children, (row, index) =>
          row ? <View style={index > 0 && [styles.ruled, { borderColor: colors.border }]}>{row}</View> : null,
        )}
      </View>
    </View>
  );
}

type ToggleProps = {
  label: string;
  description: string;
  /**
   * Undefined when the setting is missing, which shows as off.
   */
  value: boolean | undefined;
  disabled: boolean;
  onChange: (value: boolean) => void;
};

export function ToggleRow({ label, description, value, disabled, onChange }: ToggleProps) {
  // Side by side, the texts take all the width that the switch leaves.
  const stacked = useIsCompact();
  return (
    <Row stacked={stacked} gap={12} style={styles.toggle}>
      <View style={[styles.texts, !stacked && styles.fill]}>
        <Label>{label}</Label>
        <SecondaryText align="start">{description}</SecondaryText>
      </View>
      <Row>
        <Switch label={label} value={value === true} disabled={disabled} onValueChange={onChange} />
      </Row>
    </Row>
  );
}

type LinkProps = { label: string; value: string; disabled: boolean; onPress: () => void };

export function PreferenceLink({ label, value, disabled, onPress }: LinkProps) {
  // Side by side, `value` is capped at half the width, so that a long one can't push the label
  // out.
  const stacked = useIsCompact();
  // Label and value are announced together, as in "Email: Digest only".
  return (
    <Pressable accessibilityLabel={`${label}: ${value}`} disabled={disabled} onPress={onPress}>
      <Row gap={8} style={styles.link}>
        <Row stacked={stacked} gap={stacked ? 4 : 12} style={styles.fill}>
          <View style={!stacked && styles.fill}>
            <Label>{label}</Label>
          </View>
          <Text
            size={14}
            color="mutedForeground"
            align={stacked ? 'start' : 'end'}
            style={!stacked && styles.value}
          >
            {value}
          </Text>
        </Row>
        <Chevron />
      </Row>
    </Pressable>
  );
}

type CheckItem = {
  key: string;
  label: string;
  /**
   * Needed where `label` alone is ambiguous, as with "Push", which the mute settings repeat for
   * each category.
   */
  accessibilityLabel?: string;
  selected: boolean;
  onPress: () => void;
};

/**
 * Each chip has its own `onPress`, so several can be selected. `key` is split off before the
 * spread because React takes it as a separate attribute, not as a prop.
 */
export function Checks({ label, items, disabled }: { label: string; items: CheckItem[]; disabled: boolean }) {
  const stacked = useIsCompact();
  return (
    <View style={styles.checks}>
      <Label>{label}</Label>
      <Row role="group" aria-label={label} stacked={stacked} gap={8} style={!stacked && styles.wrapping}>
        {items.map(({ key, ...item }) => (
          <Chip
            key={key}
            {...item}
            role="checkbox"
            icon={item.selected ? Check : null}
            disabled={disabled}
            style={styles.chip}
          />
        ))}
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  heading: { gap: 4, paddingHorizontal: 4 },
  card: { paddingHorizontal: 16, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth },
  toggle: { minHeight: 60, paddingVertical: 14 },
  texts: { gap: 3 },
  fill: { flex: 1 },
  link: { minHeight: 56, paddingVertical: 10 },
  value: { maxWidth: '50%' },
  checks: { gap: 10, paddingVertical: 14 },
  wrapping: { flexWrap: 'wrap' },
  chip: { minHeight: 44, minWidth: 72 },
});
