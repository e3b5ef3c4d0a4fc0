import type { ComponentType } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';

type SourceActionProps = {
  icon: ComponentType<{ size?: number; color?: string }>;
  label: string;
  /** What screen readers say, where that should be more than the label. */
  announcement?: string;
  look: 'plain' | 'done' | 'primary';
  isDisabled?: boolean;
  onPress: () => void;
};

export function SourceAction(props: SourceActionProps) {
  const { icon: Icon, label, announcement = label, look, isDisabled = false, onPress } = props;
  const { colors } = useTheme();
  const type = useSurfaceTypography(typography);
  const { fill, ink } = {
    plain: { fill: colors.muted, ink: colors.foreground },
    done: { fill: withAlpha(colors.success, 0.14), ink: colors.success },
    primary: { fill: colors.primary, ink: colors.primaryForeground },
  }[look];

  return (
    <Pressable
      role="button"
      aria-label={announcement}
      disabled={isDisabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.action,
        { backgroundColor: fill },
        pressed && styles.pressed,
        isDisabled && styles.disabled,
      ]}
    >
      <Icon size={16} color={ink} />
      <DynamicText numberOfLines={1} style={[styles.label, type.label, { color: ink }]}>
        {label}
      </DynamicText>
    </Pressable>
  );
}

const typography = { label: { fontSize: 14.5, fontWeight: '600' } } as const;

const styles = StyleSheet.create({
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 46,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  label: { flexShrink: 1 },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
});
