/*
 * Draws a button with an icon and a one-line label. The look picks a background and one ink colour
 * that the icon and the label share, and presses and the disabled state are left to the shared
 * `Pressable`.
 */
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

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
  // `announcement` falls back to `label`, so `label` has to come before it: destructuring fills
  // names from left to right.
  const { icon: Icon, label, announcement = label, look, isDisabled = false, onPress } = props;
  const { colors } = useTheme();
  // A new look needs a colour pair here as well as a name in the props, because the lookup has no
  // fallback.
  const { fill, ink } = {
    plain: { fill: colors.muted, ink: colors.foreground },
    done: { fill: withAlpha(colors.success, 0.14), ink: colors.success },
    primary: { fill: colors.primary, ink: colors.primaryForeground },
  }[look];

  return (
    <Pressable
      accessibilityLabel={announcement}
      disabled={isDisabled}
      onPress={onPress}
      disabledOpacity={0.45}
      style={[styles.action, { backgroundColor: fill }]}
    >
      <Icon size={16} color={ink} />
      <Text numberOfLines={1} size={14.5} weight="semiBold" color={ink} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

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
});
