/*
 * Shows a titled group of tiles of which one can be chosen, as radio buttons for screen readers.
 * It keeps no state: the caller passes the chosen value and has to pass a new one after
 * `onChange`, or the selection stays as it was.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

/**
 * `value` also serves as the React key, so it must be unique within a group.
 */
type Option<Value> = {
  value: Value;
  label: string;
  description?: string;
  /** The size of a rectangle that shows an aspect ratio. */
  frame?: { width: number; height: number };
};

/**
 * `value` and `onChange` share the type of the options' values, so a caller can't receive a value
 * of another type.
 */
type Props<Value> = {
  title: string;
  options: readonly Option<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  /** Shows up to three options per row. By default, all share one row. */
  wraps?: boolean;
};

/**
 * Values are limited to strings and numbers because they are compared with `===` and used as keys.
 */
export function OptionGroup<Value extends string | number>({
  title,
  options,
  value,
  onChange,
  wraps,
}: Props<Value>) {
  const { colors } = useTheme();
  // Both states set the same two colours, and the border width stays the same, so choosing a tile
  // doesn't shift the layout.
  const chosen = { backgroundColor: withAlpha(colors.primary, 0.12), borderColor: colors.primary };
  const plain = { backgroundColor: colors.card, borderColor: colors.border };

  return (
    <View style={styles.group}>
      <Text role="heading" size={14} weight="semiBold" align="start">
        {title}
      </Text>
      <Row
        align="stretch"
        role="radiogroup"
        aria-label={title}
        style={[styles.options, wraps && styles.wrapping]}
      >
        {options.map(({ label, description, frame, ...option }) => {
          // If the value matches no option, no tile is marked as chosen.
          const isChosen = option.value === value;
          // Colours both the description and the outline of the frame, so they change together.
          const detailColor = isChosen ? colors.primary : colors.mutedForeground;
          return (
            <Pressable
              key={option.value}
              role="radio"
              accessibilityLabel={description && description !== label ? `${label}, ${description}` : label}
              selected={isChosen}
              onPress={() => onChange(option.value)}
              style={[styles.tile, wraps ? styles.third : styles.grow, isChosen ? chosen : plain]}
            >
              {frame ? (
                <View style={styles.preview}>
                  <View style={[styles.frame, frame, { borderColor: detailColor }]} />
                </View>
              ) : null}
              <Text
                size={frame ? 12 : 14}
                weight="semiBold"
                color={isChosen ? 'primary' : 'foreground'}
                align="center"
              >
                {label}
              </Text>
              {description ? (
                <Text size={11} color={detailColor} align="center">
                  {description}
                </Text>
              ) : null}
            </Pressable>
          );
        })}
      </Row>
    </View>
  );
}

/**
 * Three tiles of 31% take 93% of the row, which leaves 7% for two gaps of 8. With a row of 350,
 * that is 325.5 + 16 = 341.5. The minimum width takes over in narrow rows: three tiles need 3 × 94
 * + 16 = 298, and below that only two fit side by side.
 */
const styles = StyleSheet.create({
  group: { gap: 8 },
  options: { gap: 8 },
  wrapping: { flexWrap: 'wrap' },
  tile: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 4,
    paddingVertical: 8,
    borderRadius: 12,
    borderWidth: 1,
  },
  grow: { flex: 1 },
  third: { width: '31%', minWidth: 94 },
  preview: { height: 26, justifyContent: 'center' },
  frame: { borderWidth: 1.5, borderRadius: 3 },
});
