import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { nightColors } from './nightColors';

type LoginButtonProps = {
  /** "hero" and "primary" continue, "quiet" goes back, and "raised" is for all others. */
  look: keyof typeof looks;
  label: string;
  /** Screen readers read this instead of the label. */
  accessibilityLabel?: string;
  /** Screen readers read this while the button is busy. */
  busyLabel?: string;
  icon?: ReactElement;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export function LoginButton(props: LoginButtonProps) {
  const { look, label, accessibilityLabel = label, busyLabel = accessibilityLabel, ...button } = props;
  const { ink, ...surface } = looks[look];

  return (
    <Button
      {...button}
      size="large"
      label={label}
      accessibilityLabel={props.busy ? busyLabel : accessibilityLabel}
      spinnerReplaces="content"
      color={ink}
      textSize={look === 'hero' ? 18 : 16}
      textStyle={props.icon && styles.besideIcon}
      feedback={styles.pressed}
      disabledOpacity={0.72}
      style={[styles.button, surface]}
    />
  );
}

const looks = {
  hero: { ink: nightColors.darkInk, backgroundColor: nightColors.ink, minHeight: 64, borderRadius: 32 },
  primary: { ink: nightColors.darkInk, backgroundColor: nightColors.accent },
  raised: {
    ink: nightColors.ink,
    backgroundColor: nightColors.raised,
    borderWidth: 1,
    borderColor: nightColors.line,
  },
  quiet: { ink: nightColors.quietInk, backgroundColor: 'transparent' },
} as const;

const styles = StyleSheet.create({
  button: { gap: 12, paddingHorizontal: 12, borderRadius: 16 },
  // As wide as the longest label, so that the icons of several buttons line up.
  besideIcon: { minWidth: 190, textAlign: 'auto' },
  pressed: { opacity: 0.8, transform: [{ scale: 0.985 }] },
});
