import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { DynamicText } from '@/theme/DynamicText';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { night } from './nightColors';

type TextLinkProps = {
  label: string;
  accessibilityLabel?: string;
  /** Drawn before the label, and not read out. */
  prefix?: string;
  underlined?: boolean;
  disabled?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A small control that is as easy to hit as a button. */
export function TextLink(props: TextLinkProps) {
  const { label, accessibilityLabel = label, prefix = '', underlined, disabled, onPress, style } = props;
  const { text } = useSurfaceTypography(textStyles);
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.link, disabled && styles.disabled, pressed && styles.pressed, style]}
    >
      <DynamicText style={[text, underlined && styles.underlined]}>{prefix + label}</DynamicText>
    </Pressable>
  );
}

const textStyles = {
  text: { fontSize: 14, fontWeight: '500', color: night.quietInk, textAlign: 'center' },
} as const;

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  underlined: { textDecorationLine: 'underline' },
  disabled: { opacity: 0.72 },
  pressed: { opacity: 0.6 },
});
