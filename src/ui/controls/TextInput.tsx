import type { Ref } from 'react';
import { TextInput as NativeInput, type TextInputProps as NativeInputProps, StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { type Typography, typeset } from './typography';

/** What a `ref` to an input holds: `focus()`, `blur()` and the like. */
export type TextInputHandle = NativeInput;

export type TextInputProps = NativeInputProps &
  Typography & {
    ref?: Ref<TextInputHandle>;
    /** The frame around it shows the focus, so that it needs no ring of its own. */
    ringless?: boolean;
  };

/** An input without a frame, set like a `Text`. Its placeholder names it unless it has a label. */
export function TextInput(props: TextInputProps) {
  const { size, lineHeight, weight, color, scaled, ringless, style, accessibilityLabel, ...input } = props;
  const theme = useTheme();
  const reading = useReadingDirection();
  const { colors } = theme;

  return (
    <NativeInput
      placeholderTextColor={colors.placeholderForeground}
      selectionColor={colors.primary}
      keyboardAppearance={theme.colorMode}
      // Browsers know only this older name of `submitBehavior`.
      blurOnSubmit={input.submitBehavior === 'submit' ? false : undefined}
      {...input}
      aria-label={input['aria-label'] ?? accessibilityLabel ?? input.placeholder}
      style={[
        styles.input,
        reading.text,
        ringless ? styles.ringless : { outlineColor: colors.ring },
        typeset(theme, { size, lineHeight, weight, color, scaled }, StyleSheet.flatten(style)),
      ]}
    />
  );
}

const styles = StyleSheet.create({
  // Browsers would keep room for twenty letters.
  input: { minWidth: 0 },
  ringless: { outlineStyle: 'solid', outlineWidth: 0 },
});
