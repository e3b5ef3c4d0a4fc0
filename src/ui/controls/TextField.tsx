import { type ReactNode, useId, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { TOUCH_SIZE } from './platformPress.types';
import { Text } from './Text';
import { TextInput, type TextInputProps } from './TextInput';
import { type Color, resolveColor } from './typography';

export type TextFieldProps = TextInputProps & {
  /** Shown above the field. Without it, pass an `accessibilityLabel`. */
  label?: string;
  hint?: string;
  /** Replaces the hint below the field. Screen readers announce it, and the frame is red unless it has the focus. */
  error?: string | null;
  /** Shown inside the frame, before and after the text. */
  leading?: ReactNode;
  trailing?: ReactNode;
  /** The frame's border and background while the field has the focus. */
  focusColor?: Color;
  focusFill?: Color;
  /** `style` is for the text, and `containerStyle` for the whole, with its label. */
  frameStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

export function TextField(props: TextFieldProps) {
  const { label, hint, error, leading, trailing, focusColor = 'ring', focusFill, ...rest } = props;
  const { frameStyle, containerStyle, style, onFocus, onBlur, ...input } = rest;
  const { colors } = useTheme();
  const reading = useReadingDirection();
  const [isFocused, setFocused] = useState(false);
  const noteId = useId();
  const note = error || hint;
  const noteProps = { 'aria-invalid': Boolean(error), 'aria-describedby': note ? noteId : undefined };

  return (
    <View style={[styles.container, containerStyle]}>
      {label ? (
        <Text size={13} weight="medium" color="mutedForeground" align="start">
          {label}
        </Text>
      ) : null}
      <View
        style={[
          styles.frame,
          reading.row,
          { backgroundColor: colors.inputSurface, borderColor: colors.border },
          frameStyle,
          error ? { borderColor: colors.destructive } : null,
          isFocused && { borderColor: resolveColor(colors, focusColor) },
          isFocused && focusFill ? { backgroundColor: resolveColor(colors, focusFill) } : null,
        ]}
      >
        {leading}
        <TextInput
          accessibilityLabel={label}
          {...noteProps}
          {...input}
          hidesFocusRing
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          style={[styles.input, input.multiline && styles.multiline, style]}
        />
        {trailing}
      </View>
      {note ? (
        <Text
          id={noteId}
          role={error ? 'alert' : undefined}
          size={13}
          color={error ? 'destructive' : 'mutedForeground'}
          align="start"
        >
          {note}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { gap: 6 },
  frame: { minHeight: TOUCH_SIZE + 4, alignItems: 'center', borderRadius: 12, borderWidth: 1 },
  input: { flex: 1, alignSelf: 'stretch', paddingHorizontal: 14, paddingVertical: 0 },
  multiline: { minHeight: 96, paddingVertical: 12, textAlignVertical: 'top' },
});
