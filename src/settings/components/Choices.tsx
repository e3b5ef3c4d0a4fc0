import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type Choice<Value> = { value: Value; label: string; icon?: ReactNode };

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
          const isSelected = value === selected;
          return (
            <Pressable
              key={value}
              role="radio"
              selected={isSelected}
              onPress={() => onSelect(value)}
              style={[
                styles.choice,
                {
                  backgroundColor: isSelected ? withAlpha(colors.primary, 0.12) : colors.card,
                  borderColor: isSelected ? colors.primary : colors.border,
                },
              ]}
            >
              {icon}
              <Text size={14} weight={isSelected ? 'semiBold' : 'medium'}>
                {label}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 10 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1,
  },
});
