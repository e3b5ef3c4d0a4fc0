/*
 * Draws a title and, below it, a wrapping row of chips that act as one radio group. The component
 * keeps no state: a tap only reports the chip's value through `onSelect`, and the highlight moves
 * once the parent passes a new `selected`.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Text } from '@/ui/controls/Text';

type Choice<Value> = { value: Value; label: string; icon?: ReactElement };

type Props<Value> = {
  title: string;
  choices: Choice<Value>[];
  selected: Value;
  onSelect: (value: Value) => void;
};

/** A few short choices side by side, of which one holds. */
export function Choices<Value extends string>({ title, choices, selected, onSelect }: Props<Value>) {
  const { colors } = useTheme();
  return (
    <View style={styles.group}>
      <Text size={13} weight="medium" color="mutedForeground">
        {title}
      </Text>
      <View role="radiogroup" aria-label={title} style={styles.choices}>
        {choices.map(({ value, label, icon }) => {
          // A `selected` that equals none of the values leaves every chip unselected. The values
          // must differ from one another, since each one is also its chip's key.
          const isSelected = value === selected;
          return (
            <Chip
              key={value}
              role="radio"
              size="medium"
              label={label}
              icon={icon}
              textSize={14}
              fill={isSelected ? withAlpha(colors.primary, 0.12) : 'card'}
              selected={isSelected}
              onPress={() => onSelect(value)}
              style={styles.choice}
            />
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 10 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: { paddingHorizontal: 16 },
});
