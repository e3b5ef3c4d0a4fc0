import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { night } from './nightColors';

type LoginButtonProps = {
  /** "hero" and "primary" lead on, "raised" offers one of several ways, "quiet" leads back. */
  look: keyof typeof looks;
  label: string;
  /** What screen readers say instead of the label. */
  accessibilityLabel?: string;
  /** What they say while it is busy. */
  busyLabel?: string;
  icon?: ReactNode;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export function LoginButton(props: LoginButtonProps) {
  const { look, label, accessibilityLabel = label, busyLabel = accessibilityLabel, icon } = props;
  const { busy = false, disabled = false, onPress } = props;
  const reading = useReadingDirection();
  const { ink, ...surface } = looks[look];

  return (
    <Pressable
      accessibilityLabel={busy ? busyLabel : accessibilityLabel}
      busy={busy}
      disabled={disabled}
      onPress={onPress}
      feedback={styles.pressed}
      disabledOpacity={0.72}
      style={[styles.button, reading.row, surface]}
    >
      {busy ? (
        <ActivityIndicator color={ink} />
      ) : (
        <>
          {icon}
          <Text
            color={ink}
            style={[look === 'hero' ? textStyles.hero : textStyles.label, icon ? styles.besideIcon : null]}
          >
            {label}
          </Text>
        </>
      )}
    </Pressable>
  );
}

const looks = {
  hero: { ink: night.darkInk, backgroundColor: night.ink, minHeight: 64, borderRadius: 32 },
  primary: { ink: night.darkInk, backgroundColor: night.accent },
  raised: { ink: night.ink, backgroundColor: night.raised, borderWidth: 1, borderColor: night.line },
  quiet: { ink: night.quietInk, backgroundColor: 'transparent' },
} as const;

const textStyles = {
  label: { fontSize: 16, fontWeight: '600', textAlign: 'center', flexShrink: 1 },
  hero: { fontSize: 18, fontWeight: '600', textAlign: 'center', flexShrink: 1 },
} as const;

const styles = StyleSheet.create({
  button: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderRadius: 16,
  },
  // As wide as the longest label, so that the icons of several buttons stand below each other.
  besideIcon: { minWidth: 190, textAlign: 'auto' },
  pressed: { opacity: 0.8, transform: [{ scale: 0.985 }] },
});
