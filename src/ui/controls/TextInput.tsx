import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { TextInput as NativeInput, type TextInputProps as NativeInputProps, StyleSheet } from 'react-native';
import { enterLeavesField, keyPressHandler, useSubmitWithText } from '@/services/device/input/enterKey';
import { fitToText } from '@/services/device/input/fitToText';
import { hasMouse } from '@/services/device/input/focusOnDesktop';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { useTypingReport } from './typing';
import { type Typography, typeset } from './typography';

export type TextInputHandle = NativeInput;

/** Returns the input that has the focus. Always null in browsers. */
export const focusedInput = () => NativeInput.State.currentlyFocusedInput?.() ?? null;

export type TextInputProps = NativeInputProps &
  Typography & {
    ref?: Ref<TextInputHandle>;
    /** Hides the input's own focus ring, because the frame around it shows the focus. */
    hidesFocusRing?: boolean;
    /** Gives the field the focus, unless that would open an on-screen keyboard. */
    autoFocusOnDesktop?: boolean;
    /** Makes a field with several lines as high as its text, also in browsers. */
    growsWithText?: boolean;
    /**
     * Sends the text, or returns false if that isn't possible now. On computers, Enter calls this, and Shift+Enter adds
     * a line.
     */
    sendOnEnter?: () => unknown;
  };

/**
 * An input without a frame, in the same typography as a `Text`. Without a label, screen readers use its placeholder as
 * its name.
 */
export const TextInput = ({ growsWithText, ...props }: TextInputProps) =>
  growsWithText ? <GrowingInput {...props} /> : <Input {...props} />;

function GrowingInput({ ref, ...props }: TextInputProps) {
  const field = useRef<TextInputHandle>(null);
  useImperativeHandle(ref, () => field.current as TextInputHandle, []);
  useLayoutEffect(() => {
    if (field.current) fitToText(field.current);
  });
  return <Input {...props} ref={field} />;
}

function Input(props: TextInputProps) {
  const { size, lineHeight, weight, color, scaled, hidesFocusRing, style, accessibilityLabel, ...rest } =
    props;
  const { autoFocusOnDesktop = false, sendOnEnter, ...input } = rest;
  const theme = useTheme();
  const reading = useReadingDirection();
  const { colors } = theme;

  return (
    <NativeInput
      placeholderTextColor={colors.placeholderForeground}
      selectionColor={colors.primary}
      keyboardAppearance={theme.colorMode}
      autoFocus={autoFocusOnDesktop && hasMouse()}
      // Browsers only support this older form of `submitBehavior`.
      blurOnSubmit={input.submitBehavior === 'submit' ? false : enterLeavesField}
      // Without a default, React writes each letter into the text area a second time, and Chrome then undoes single
      // letters. React's development build warns about a field that has both a value and a default.
      defaultValue={input.multiline && !__DEV__ ? '' : undefined}
      {...input}
      {...useTypingReport(input)}
      onKeyPress={keyPressHandler(input.onKeyPress, sendOnEnter)}
      onSubmitEditing={useSubmitWithText(input.onSubmitEditing)}
      aria-label={input['aria-label'] ?? accessibilityLabel ?? input.placeholder}
      style={[
        styles.input,
        reading.text,
        hidesFocusRing ? styles.hidesFocusRing : { outlineColor: colors.ring },
        typeset(theme, { size, lineHeight, weight, color, scaled }, StyleSheet.flatten(style)),
      ]}
    />
  );
}

const styles = StyleSheet.create({
  // By default, browsers reserve space for twenty letters.
  input: { minWidth: 0 },
  hidesFocusRing: { outlineStyle: 'solid', outlineWidth: 0 },
});
