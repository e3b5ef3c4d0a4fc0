import { StyleSheet } from 'react-native';
import { useKeptCursor } from '@/services/device/input/keptCursor';
import { tabIndents } from '@/services/device/input/tabIndents';
import { TextInput, type TextInputProps } from '@/ui/controls/TextInput';
import { useReadingPosition } from './readingPosition';

/** Edits a whole document as plain text. It fills its parent and scrolls by itself. */
export function SourceField({ style, ...input }: TextInputProps) {
  const { props: cursorProps, ...view } = useKeptCursor(input.value);
  // Another view of the document then begins at the same line.
  useReadingPosition(view);
  return (
    <TextInput
      multiline
      hidesFocusRing
      weight="mono"
      autoCorrect={false}
      // Otherwise, an iPhone adds spaces around a pasted word.
      smartInsertDelete={false}
      {...cursorProps}
      {...tabIndents}
      {...input}
      style={[styles.field, style]}
    />
  );
}

const styles = StyleSheet.create({ field: { flex: 1, textAlignVertical: 'top' } });
