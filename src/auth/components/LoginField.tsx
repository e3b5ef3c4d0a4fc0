import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { TextField } from '@/ui/controls/TextField';
import type { TextInputProps } from '@/ui/controls/TextInput';
import { nightColors } from './nightColors';

type LoginFieldProps = TextInputProps & {
  label: string;
  /** A control at the end of the field, such as the one that shows the password. */
  children?: ReactNode;
};

/** A text field for input that has to be exact: without automatic capitals or corrections. */
export function LoginField({ label, children, ...input }: LoginFieldProps) {
  return (
    <TextField
      autoCapitalize="none"
      autoCorrect={false}
      spellCheck={false}
      {...input}
      accessibilityLabel={label}
      size={16}
      color={nightColors.ink}
      placeholderTextColor={nightColors.faintInk}
      selectionColor={nightColors.accent}
      focusColor={nightColors.accent}
      keyboardAppearance="dark"
      trailing={children}
      frameStyle={styles.field}
      style={styles.input}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 52,
    borderRadius: 16,
    borderColor: nightColors.line,
    backgroundColor: nightColors.sunken,
  },
  input: { paddingHorizontal: 16 },
});
