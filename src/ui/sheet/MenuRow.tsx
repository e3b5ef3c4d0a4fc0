import Check from 'lucide-react-native/icons/check';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '../controls/Pressable';
import { Text } from '../controls/Text';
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
  const { colors } = useTheme();
  const reading = useReadingDirection();
  const isChoice = selected !== undefined;

  return (
    <Pressable
      role={isChoice ? 'radio' : 'button'}
      accessibilityLabel={description ? `${label}. ${description}` : label}
      selected={selected}
      disabled={disabled}
      onPress={onPress}
      feedback="highlight"
      style={[styles.row, reading.row, selected && { backgroundColor: colors.inputSurface }]}
    >
      {icon ? <View style={styles.icon}>{icon}</View> : null}
      <View style={styles.texts}>
        <Text
          weight={selected ? 'semiBold' : 'medium'}
          color={destructive ? 'destructive' : 'foreground'}
          align="start"
        >
          {label}
        </Text>
        {description ? (
          <Text size={12} color="mutedForeground" align="start">
            {description}
          </Text>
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
  icon: { width: 24, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
});
