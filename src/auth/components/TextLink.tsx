import { StyleSheet } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { nightColors } from './nightColors';

type TextLinkProps = {
  label: string;
  accessibilityLabel?: string;
  /** Shown before the label. Screen readers don't read it. */
  prefix?: string;
  underlined?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/** A small text link that is as easy to press as a button. */
export function TextLink(props: TextLinkProps) {
  const { label, accessibilityLabel = label, prefix = '', underlined, disabled, onPress } = props;
  return (
    <Button
      variant="plain"
      label={prefix + label}
      accessibilityLabel={accessibilityLabel}
      textSize={14}
      weight="medium"
      color={nightColors.quietInk}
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
