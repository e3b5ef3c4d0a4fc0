/*
 * Provides the two building blocks of the settings list: a section header with a thin rule beside
 * it, and a pressable row with an icon, a label, an optional value and a chevron. Both take their
 * colours from the theme. The row also adapts to the reading direction and to large text.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Chevron } from '@/ui/controls/Chevron';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';

/** `title` must be in capitals. Set `first` on the first header of a list. */
export function SettingsSectionHeader({ title, first = false }: { title: string; first?: boolean }) {
  const { colors } = useTheme();
  // Scripts without capitals, such as Hindi, may join their letters, and spacing would tear these apart.
  const letterSpacing = title === title.toLowerCase() ? 0 : 1.6;
  // "ACCOUNT" differs from "account" and gets a spacing of 1.6, while a Hindi title equals its own
  // lowercase form and gets 0. A Latin title passed in lowercase would also get 0, which is why
  // the capitals matter.
  return (
    <Row gap={10} style={[styles.header, first && styles.first]}>
      <Text role="heading" size={10} weight="medium" color="mutedForeground" style={{ letterSpacing }}>
        {title}
      </Text>
      <View style={[styles.rule, { backgroundColor: colors.border }]} />
    </Row>
  );
}

type SettingsRowProps = {
  icon: IconComponent;
  label: string;
  /**
   * Undefined, null and the empty string all count as no value: the text is left out, and so is
   * the comma in the accessibility label.
   */
  value?: string | null;
  onPress: () => void;
  destructive?: boolean;
  showChevron?: boolean;
};

export function SettingsRow({
  icon,
  label,
  value,
  onPress,
  destructive,
  showChevron = true,
}: SettingsRowProps) {
  const { colors } = useTheme();
  const reading = useReadingDirection();
  // When true, the value moves below the label. The gap then shrinks from 12 to 5, and the value
  // loses its right alignment and its limit of 45% of the width, which it needs only when it
  // shares a line with the label.
  const stacked = useIsCompact(1.25);

  // A screen reader hears label and value as one phrase, such as "Theme, Ocean". The press event
  // isn't passed on, so a handler with an optional parameter can't mistake it for an argument.
  return (
    <Pressable
      accessibilityLabel={value ? `${label}, ${value}` : label}
      feedback={styles.pressed}
      onPress={() => onPress()}
      style={[styles.row, reading.row]}
    >
      <Icon source={icon} size={19} color={destructive ? 'destructive' : 'mutedForeground'} />
      <Row stacked={stacked} gap={stacked ? 5 : 12} style={styles.fill}>
        <Text
          weight="medium"
          color={destructive ? 'destructive' : 'foreground'}
          align="start"
          style={!stacked && styles.fill}
        >
          {label}
        </Text>
        {value ? (
          <Text
            size={13}
            color="mutedForeground"
            align={stacked ? 'start' : undefined}
            style={!stacked && styles.value}
          >
            {value}
          </Text>
        ) : null}
      </Row>
      {showChevron && <Chevron color={withAlpha(colors.mutedForeground, 0.7)} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { marginTop: 20, marginBottom: 7, paddingHorizontal: 12 },
  first: { marginTop: 12 },
  rule: { flex: 1, height: StyleSheet.hairlineWidth },
  row: {
    minHeight: 52,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
  },
  pressed: { opacity: 0.6 },
  fill: { flex: 1 },
  value: { maxWidth: '45%', textAlign: 'right' },
});
