/*
 * Holds the small building blocks that the brand kit's editors and pickers share. `KitField` sets
 * a label, an optional help text and the content below each other, and `LimitedField` puts a text
 * field with a length warning inside it. The others draw hints, wrapping rows, colour circles and
 * logo tiles. None of them keeps state: values come in as props, and colours come from the theme.
 */
import type ImageIcon from 'lucide-react-native/icons/image';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { TextField, type TextFieldProps } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { Row } from '@/ui/Row';

export const Hint = ({ children }: PropsWithChildren) => (
  <Text size={13} color="mutedForeground" align="start">
    {children}
  </Text>
);

type FieldProps = PropsWithChildren<{ label: string; help?: string; counter?: string; trailing?: ReactNode }>;

/**
 * The counter and `trailing` share one place at the end of the label's row. If both are given, the
 * counter wins and `trailing` is not shown.
 */
export const KitField = ({ label, help, counter, trailing, children }: FieldProps) => (
  <View style={styles.field}>
    <Row gap={8}>
      <Text weight="semiBold" align="start" style={styles.grow}>
        {label}
      </Text>
      {counter ? (
        <Text size={12} color="mutedForeground">
          {counter}
        </Text>
      ) : (
        trailing
      )}
    </Row>
    {help ? <Hint>{help}</Hint> : null}
    {children}
  </View>
);

/**
 * `value` is required here because its length is read on each render.
 */
type TextProps = TextFieldProps & { label: string; value: string; maxLength: number; counted?: boolean };

/** A text longer than `maxLength` shows a warning. */
export function LimitedField({ label, counted, maxLength, ...input }: TextProps) {
  const { formatNumber } = useLocalization();
  // `length` counts UTF-16 units, so a single emoji can count as two or more. `maxLength` is taken
  // out of `input` and so never reaches the `TextField`: a text that is too long is not cut off,
  // and the warning below can appear.
  const counter = `${formatNumber(input.value.length)}/${formatNumber(maxLength)}`;
  return (
    <KitField label={label} counter={counted ? counter : undefined}>
      <TextField {...input} accessibilityLabel={label} style={input.multiline && styles.lines} />
      <TooLongWarning text={input.value} limit={maxLength} />
    </KitField>
  );
}

export const WrappingRow = ({ children }: PropsWithChildren) => (
  <Row gap={8} style={styles.wrap}>
    {children}
  </Row>
);

export function Swatch({ color, size = 28 }: { color?: string; size?: number }) {
  const { colors } = useTheme();
  // Without a colour, the circle gets a faint grey, so an unset colour still takes up its place.
  const backgroundColor = color ?? withAlpha(colors.mutedForeground, 0.18);
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        borderWidth: 1,
        borderColor: colors.border,
        backgroundColor,
      }}
    />
  );
}

/**
 * The children come after the image or icon, so they lie on top of it, and the tile's rounded
 * corners clip them. A null or missing `uri` shows the icon.
 */
export function LogoTile({
  uri,
  label,
  icon,
  children,
}: PropsWithChildren<{ uri?: string | null; label: string; icon: typeof ImageIcon }>) {
  const { colors } = useTheme();
  return (
    <View style={[styles.tile, { backgroundColor: colors.muted }]}>
      {uri ? (
        <RemoteImage
          source={{ uri }}
          alt={label}
          fit="contain"
          fadeMs={150}
          cachePolicy="memory-disk"
          style={styles.logo}
        />
      ) : (
        <Icon source={icon} size={24} color="mutedForeground" />
      )}
      {children}
    </View>
  );
}

/**
 * The logo is 8 smaller than its tile, which leaves a margin of 4 on each side.
 * `textAlignVertical` makes a tall field start its text at the top on Android.
 */
const styles = StyleSheet.create({
  field: { gap: 8 },
  grow: { flex: 1 },
  lines: { minHeight: 110, textAlignVertical: 'top' },
  wrap: { flexWrap: 'wrap' },
  tile: {
    width: 64,
    height: 64,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  logo: { width: 56, height: 56 },
});
