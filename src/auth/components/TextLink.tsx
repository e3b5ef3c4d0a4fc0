import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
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
  return (
    <Pressable
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      onPress={onPress}
      disabledOpacity={0.72}
      style={[styles.link, style]}
    >
      <Text
        size={14}
        weight="medium"
        color={night.quietInk}
        align="center"
        style={underlined && styles.underlined}
      >
        {prefix + label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  underlined: { textDecorationLine: 'underline' },
});
