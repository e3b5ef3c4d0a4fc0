import type { MouseEvent, RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextInputHandle } from './TextInput';

/**
 * Not a Pressable: that takes the focus itself, and whoever is writing would lose it for a moment. Nor does it take
 * clicks: a browser leads a finger that just misses a button to it, unless what was hit does.
 */
export function FieldGround({ field }: { field: RefObject<TextInputHandle | null> }) {
  function onMouseDown(event: MouseEvent) {
    event.preventDefault();
    const area = field.current as unknown as HTMLTextAreaElement | null;
    area?.focus();
    // The next letter would replace what is marked.
    if (area && area.selectionStart < area.selectionEnd)
      area.setSelectionRange(area.selectionEnd, area.selectionEnd);
  }
  return <View {...{ onMouseDown }} style={styles.ground} />;
}

const styles = StyleSheet.create({
  // Out to the box's border. A browser's field would lie below it.
  ground: { position: 'absolute', inset: -1, zIndex: -1 },
});
