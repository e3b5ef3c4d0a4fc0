import Check from 'lucide-react-native/icons/check';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';

export type MenuRowProps = {
  label: string;
  description?: string;
  icon?: ReactNode;
  onPress: () => void;
  destructive?: boolean;
  disabled?: boolean;
  /** Given at all, it makes the row one choice of several. */
  selected?: boolean;
};

export function MenuRow(props: MenuRowProps) {
  const { label, description, icon, onPress, destructive, disabled = false, selected } = props;
  const { colors, fontFamily, fontScale } = useTheme();
  const reading = useReadingDirection();
  const isChoice = selected !== undefined;
  const touched = withAlpha(colors.foreground, 0.06);

  return (
    <Pressable
      role={isChoice ? 'radio' : 'button'}
      aria-label={description ? `${label}. ${description}` : label}
      aria-selected={selected}
      aria-checked={selected}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed, hovered }: { pressed: boolean; hovered?: boolean }) => [
        styles.row,
        reading.row,
        selected && { backgroundColor: colors.inputSurface },
        (pressed || hovered) && { backgroundColor: touched },
        disabled && styles.disabled,
      ]}
    >
      {icon ? <View style={styles.icon}>{icon}</View> : null}
      <View style={styles.texts}>
        <DynamicText
          style={[
            reading.text,
            {
              color: destructive ? colors.destructive : colors.foreground,
              fontFamily: selected ? fontFamily.semiBold : fontFamily.medium,
              fontSize: 15 * fontScale,
            },
          ]}
        >
          {label}
        </DynamicText>
        {description ? (
          <DynamicText
            style={[
              reading.text,
              { color: colors.mutedForeground, fontFamily: fontFamily.regular, fontSize: 12 * fontScale },
            ]}
          >
            {description}
          </DynamicText>
        ) : null}
      </View>
      {selected ? <Check size={18} color={colors.primary} /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 14,
  },
  disabled: { opacity: 0.5 },
  icon: { width: 24, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
});
