/*
 * Wraps the app's text field and tells the list's viewport when the field gets or loses the focus
 * or changes its size. The viewport hears of each such event before the caller's own handler runs,
 * so a card can pass the usual props. Outside the list, the viewport is null and the field works
 * without it.
 */
import { useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { insertedIn } from '@/chat/composer/data/draft';
import { rememberPasted } from '@/chat/messages/data/pastedTexts';
import { TextInput, type TextInputHandle, type TextInputProps } from '@/ui/controls/TextInput';
import { useQuestionViewport } from './QuestionViewport';

/** A text field for cards in the conversation's list. It stays in view above the keyboard while the user is typing. */
export function QuestionTextInput({ ref, ...props }: TextInputProps) {
  const viewport = useQuestionViewport();
  const input = useRef<TextInputHandle>(null);
  useImperativeHandle(ref, () => input.current as TextInputHandle, []);

  // Covers a field that is removed without a blur event. The handle is copied first, because React
  // has already cleared `input.current` when this cleanup runs on unmount.
  useEffect(() => {
    const field = input.current;
    return () => void (field && viewport?.blurInput(field));
  }, [viewport]);

  return (
    <TextInput
      {...props}
      ref={input}
      style={[props.multiline && styles.multiline, props.style]}
      onChangeText={(text) => {
        // `props.value` is still the text before this change. Without a `value`, the new text is
        // compared with itself.
        rememberPasted(insertedIn(props.value ?? text, text));
        props.onChangeText?.(text);
      }}
      onFocus={(event) => {
        if (input.current) viewport?.focusInput(input.current);
        props.onFocus?.(event);
      }}
      onBlur={(event) => {
        if (input.current) viewport?.blurInput(input.current);
        props.onBlur?.(event);
      }}
      onLayout={(event) => {
        viewport?.layoutChanged();
        props.onLayout?.(event);
      }}
      onContentSizeChange={(event) => {
        viewport?.layoutChanged();
        props.onContentSizeChange?.(event);
      }}
    />
  );
}

const styles = StyleSheet.create({ multiline: { maxHeight: 120 } });
