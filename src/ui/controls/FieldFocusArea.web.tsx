import type { MouseEvent, RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextInputHandle } from './TextInput';

/**
 * Focuses a text field when the user presses anywhere in the box around it. A `Pressable` would take the focus from the
 * field for a moment. A click handler would get the clicks of a finger that just misses a button, which browsers
 * otherwise send to the button.
 */
export function FieldFocusArea({ field }: { field: RefObject<TextInputHandle | null> }) {
  function onMouseDown(event: MouseEvent) {
    event.preventDefault();
    const textArea = field.current as unknown as HTMLTextAreaElement | null;
    textArea?.focus();
    // Deselects the text, or the next typed letter would replace it.
    if (textArea && textArea.selectionStart < textArea.selectionEnd)
      textArea.setSelectionRange(textArea.selectionEnd, textArea.selectionEnd);
  }
  // The types of `View` don't know `onMouseDown`.
  return <View {...{ onMouseDown }} style={styles.box} />;
}

const styles = StyleSheet.create({
  // Covers the box up to its border, below the text field.
  box: { position: 'absolute', inset: -1, zIndex: -1 },
});
