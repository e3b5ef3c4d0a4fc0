import { Pressable, StyleSheet, Text } from 'react-native';
import type { ThemeColors } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';

type Tone = 'primary' | 'quiet' | 'destructive';

const TONES: Record<Tone, { fill: keyof ThemeColors; label: keyof ThemeColors }> = {
  primary: { fill: 'primary', label: 'primaryForeground' },
  quiet: { fill: 'muted', label: 'foreground' },
  destructive: { fill: 'background', label: 'destructive' },
};

type Props = { label: string; tone: Tone; disabled: boolean; onPress: () => void };

export function SheetButton({ label, tone, disabled, onPress }: Props) {
  const { colors, fontFamily } = useTheme();
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: colors[TONES[tone].fill] },
        (disabled || pressed) && styles.dimmed,
      ]}
    >
      <Text style={[styles.label, { color: colors[TONES[tone].label], fontFamily: fontFamily.semiBold }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center', padding: 12 },
  label: { fontSize: 15 },
  dimmed: { opacity: 0.55 },
});
