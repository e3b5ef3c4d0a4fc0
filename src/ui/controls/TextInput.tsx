import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { TextInput as NativeInput, type TextInputProps as NativeInputProps, StyleSheet } from 'react-native';
import { enterLeavesField, pressKey, useSubmitWithText } from '@/services/device/input/enterKey';
import { fitToText } from '@/services/device/input/fitToText';
import { typesUnasked } from '@/services/device/input/inviteTyping';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { useTypingReport } from './typing';
import { type Typography, typeset } from './typography';

/** What a `ref` to an input holds: `focus()`, `blur()` and the like. */
export type TextInputHandle = NativeInput;

/** Null in a browser, which doesn't keep track of it. */
export const focusedInput = () => NativeInput.State.currentlyFocusedInput?.() ?? null;

export type TextInputProps = NativeInputProps &
  Typography & {
    ref?: Ref<TextInputHandle>;
    /** The frame around it shows the focus, so that it needs no ring of its own. */
    ringless?: boolean;
    /** Whoever brings it up writes in it next: it has the cursor at once, unless a keyboard would cover the screen. */
    invitesTyping?: boolean;
    /** A field of several lines is as high as its text, in a browser too. */
    grows?: boolean;
    /**
     * Sends a field of several lines, or gives false while that can't be. At a computer Enter does it, and Shift+Enter
     * adds a line.
     */
    onEnter?: () => unknown;
  };

/** An input without a frame, set like a `Text`. Its placeholder names it unless it has a label. */
export const TextInput = ({ grows, ...props }: TextInputProps) =>
  grows ? <GrowingInput {...props} /> : <Input {...props} />;

function GrowingInput({ ref, ...props }: TextInputProps) {
  const field = useRef<TextInputHandle>(null);
  useImperativeHandle(ref, () => field.current as TextInputHandle, []);
  useLayoutEffect(() => {
    if (field.current) fitToText(field.current);
  });
  return <Input {...props} ref={field} />;
}

function Input(props: TextInputProps) {
  const { size, lineHeight, weight, color, scaled, ringless, style, accessibilityLabel, ...rest } = props;
  const { invitesTyping = false, onEnter, ...input } = rest;
  const theme = useTheme();
  const reading = useReadingDirection();
  const { colors } = theme;

  return (
    <NativeInput
      placeholderTextColor={colors.placeholderForeground}
      selectionColor={colors.primary}
      keyboardAppearance={theme.colorMode}
      autoFocus={invitesTyping && typesUnasked()}
      // Browsers know only this older name of `submitBehavior`.
      blurOnSubmit={input.submitBehavior === 'submit' ? false : enterLeavesField}
      {...input}
      {...useTypingReport(input)}
      onKeyPress={pressKey(input.onKeyPress, onEnter)}
      onSubmitEditing={useSubmitWithText(input.onSubmitEditing)}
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
