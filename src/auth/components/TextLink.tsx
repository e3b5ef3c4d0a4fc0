import { StyleSheet } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { night } from './nightColors';

type TextLinkProps = {
  label: string;
  accessibilityLabel?: string;
  /** Drawn before the label, and not read out. */
  prefix?: string;
  underlined?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/** A small control that is as easy to hit as a button. */
export function TextLink(props: TextLinkProps) {
  const { label, accessibilityLabel = label, prefix = '', underlined, disabled, onPress } = props;
  return (
    <Button
      variant="plain"
      label={prefix + label}
      accessibilityLabel={accessibilityLabel}
      textSize={14}
      weight="medium"
      color={night.quietInk}
      disabled={disabled}
      disabledOpacity={0.72}
      onPress={onPress}
      textStyle={underlined && styles.underlined}
      style={styles.link}
    />
  );
}

const styles = StyleSheet.create({
  link: { paddingHorizontal: 0 },
  underlined: { textDecorationLine: 'underline' },
});
