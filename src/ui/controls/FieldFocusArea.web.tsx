import type { MouseEvent, RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextInputHandle } from './TextInput';

/**
 * Not a `Pressable`, which would take the focus from the field for a moment. Handles no clicks either: if a finger just
 * misses a button, browsers send the click to the button, unless the touched element handles clicks.
 */
export function FieldFocusArea({ field }: { field: RefObject<TextInputHandle | null> }) {
  function onMouseDown(event: MouseEvent) {
    event.preventDefault();
    const area = field.current as unknown as HTMLTextAreaElement | null;
    area?.focus();
    // The next typed letter would replace a selection.
    if (area && area.selectionStart < area.selectionEnd)
      area.setSelectionRange(area.selectionEnd, area.selectionEnd);
  }
  return <View {...{ onMouseDown }} style={styles.box} />;
}

const styles = StyleSheet.create({
  // Covers the box up to its border. Without the `zIndex`, it would also cover the browser's field.
  box: { position: 'absolute', inset: -1, zIndex: -1 },
});
