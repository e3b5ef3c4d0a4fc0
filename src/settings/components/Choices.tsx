import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';

type Choice<Value> = { value: Value; label: string; icon?: ReactNode };

type Props<Value> = {
  title: string;
  choices: Choice<Value>[];
  selected: Value;
  onSelect: (value: Value) => void;
};

/** A few short choices side by side, of which one holds. */
export function Choices<Value extends string>({ title, choices, selected, onSelect }: Props<Value>) {
  const { colors, fontFamily, fontScale } = useTheme();
  return (
    <View style={styles.group}>
      <DynamicText
        style={{ color: colors.mutedForeground, fontFamily: fontFamily.medium, fontSize: 13 * fontScale }}
      >
        {title}
      </DynamicText>
      <View role="radiogroup" aria-label={title} style={styles.choices}>
        {choices.map(({ value, label, icon }) => {
          const isSelected = value === selected;
          return (
            <Pressable
              key={value}
              role="radio"
              aria-checked={isSelected}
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
              <DynamicText
                style={{
                  color: colors.foreground,
                  fontFamily: isSelected ? fontFamily.semiBold : fontFamily.medium,
                  fontSize: 14 * fontScale,
                }}
              >
                {label}
              </DynamicText>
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
