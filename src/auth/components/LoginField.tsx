import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { night } from './nightColors';

type LoginFieldProps = TextInputProps & {
  ref?: Ref<TextInputHandle>;
  label: string;
  /** A control at the end of the field. */
  children?: ReactNode;
};

/** A line of text that is typed exactly as it has to be: no capitals, no corrections. */
export function LoginField({ ref, label, children, ...input }: LoginFieldProps) {
  const [isFocused, setFocused] = useState(false);
  const reading = useReadingDirection();

  return (
    <View style={[styles.field, reading.row, isFocused && styles.focused]}>
      <TextInput
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        {...input}
        ref={ref}
        aria-label={label}
        placeholderTextColor={night.faintInk}
        selectionColor={night.accent}
        keyboardAppearance="dark"
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        size={16}
        color={night.ink}
        style={styles.input}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 52,
    alignItems: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: night.line,
    backgroundColor: night.sunken,
    overflow: 'hidden',
  },
  focused: { borderColor: night.accent },
  input: {
    flex: 1,
    // Browsers would keep room for twenty letters.
    minWidth: 0,
    alignSelf: 'stretch',
    paddingHorizontal: 16,
    paddingVertical: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
