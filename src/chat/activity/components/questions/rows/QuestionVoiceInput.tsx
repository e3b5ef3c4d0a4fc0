/*
 * Combines a growing text field with a microphone button placed over its corner. Typing and
 * dictation both report through `onChangeText`, so the caller's `value` stays the only copy of the
 * text. Focus and recording are tracked here, and while either is active the viewport is asked to
 * keep the field in view.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { VoiceRecorder } from '@/chat/composer/dictation/components/VoiceRecorder';
import { QuestionTextInput } from '@/chat/screen/components/list/QuestionTextInput';
import { useQuestionViewport } from '@/chat/screen/components/list/QuestionViewport';
import { useTheme } from '@/theme/ThemeProvider';
import type { TextInputHandle, TextInputProps } from '@/ui/controls/TextInput';

type Props = Omit<TextInputProps, 'ref' | 'style' | 'onFocus' | 'onBlur' | 'maxLength'> & {
  value: string;
  onChangeText: (text: string) => void;
  /** Space on the field's right for one of the caller's controls. */
  rightInset?: number;
};

/**
 * The button's size and its distance from the edges. The field's padding is computed from the same
 * values, so text doesn't run under the button.
 */
const MICROPHONE = 30;
const MARGIN = 6;

export function useFieldStyle() {
  const { colors } = useTheme();
  return [styles.field, { backgroundColor: colors.inputSurface, borderColor: colors.border }];
}

/** A field for an answer that is typed or dictated. */
export function QuestionVoiceInput({ rightInset = 0, ...field }: Props) {
  // `editable` is read here as well because it also controls the microphone, and a field that
  // doesn't mention it counts as editable.
  const { value, onChangeText, editable = true } = field;
  const fieldStyle = useFieldStyle();
  const viewport = useQuestionViewport();
  // The viewport gets this outer view, which contains both the field and the button. `collapsable`
  // is off below so that Android keeps it as a native view.
  const frame = useRef<View>(null);
  const textField = useRef<TextInputHandle>(null);
  const [isFocused, setFocused] = useState(false);
  const [isDictating, setDictating] = useState(false);

  // When a field loses the focus, it is no longer kept in view. If a dictation goes on, this requests it again.
  useEffect(() => {
    const input = frame.current;
    if (!input || !(isFocused || isDictating)) return;
    viewport?.focusInput(input);
    // Runs before the effect starts again and on unmounting, so each request is withdrawn with the
    // same view it was made for.
    return () => viewport?.blurInput(input);
  }, [viewport, isFocused, isDictating]);

  // Without an inset, the right padding is 0 + 30 + 2 × 6 = 42 and the button sits 6 from the
  // edge. An inset of 40 moves these to 82 and 46, which leaves the space at the edge to the
  // caller's control.
  return (
    <View ref={frame} collapsable={false}>
      <QuestionTextInput
        ref={textField}
        multiline
        growsWithText
        {...field}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[fieldStyle, styles.lines, { paddingRight: rightInset + MICROPHONE + 2 * MARGIN }]}
      />
      <View style={[styles.microphone, { right: rightInset + MARGIN }]}>
        <VoiceRecorder
          field={textField}
          currentInputText={value}
          onTranscription={onChangeText}
          onRecordingStateChange={setDictating}
          disabled={!editable}
          buttonSize={MICROPHONE}
          iconSize={16}
          idleIconColor="mutedForeground"
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { minHeight: 44, paddingHorizontal: 12, paddingVertical: 11, borderRadius: 12, borderWidth: 1 },
  lines: { textAlignVertical: 'top' },
  microphone: { position: 'absolute', bottom: MARGIN },
});
