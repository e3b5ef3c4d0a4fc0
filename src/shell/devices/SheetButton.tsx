/*
 * Draws a button whose look depends on a tone. The tone selects a pair of theme colour keys, and
 * these are resolved against the current colours on each render, so the button follows a change of
 * theme.
 */
import { StyleSheet } from 'react-native';
import type { ThemeColors } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type Tone = 'primary' | 'quiet' | 'destructive';

/**
 * Holds keys instead of colours, because the colours are known only inside a component. The
 * `Record` type makes a new tone fail to compile until it has an entry here.
 */
const TONES: Record<Tone, { fill: keyof ThemeColors; label: keyof ThemeColors }> = {
  primary: { fill: 'primary', label: 'primaryForeground' },
  quiet: { fill: 'muted', label: 'foreground' },
  destructive: { fill: 'background', label: 'destructive' },
};

type Props = { label: string; tone: Tone; disabled: boolean; onPress: () => void };

export function SheetButton({ label, tone, disabled, onPress }: Props) {
  const { colors } = useTheme();
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      disabledOpacity={0.55}
      style={[styles.button, { backgroundColor: colors[TONES[tone].fill] }]}
    >
      <Text weight="semiBold" color={colors[TONES[tone].label]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * A minimum height instead of a fixed one lets the button grow with a long label or large text.
 */
const styles = StyleSheet.create({
  button: { minHeight: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center', padding: 12 },
});
