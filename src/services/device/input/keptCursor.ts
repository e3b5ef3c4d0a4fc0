import { useRef } from 'react';
import type { TextInput } from 'react-native';
import type { KeptCursor } from './keptCursor.types';

/** A phone's field keeps the cursor in its place by itself, but tells and takes no place but the cursor's. */
export function useKeptCursor(value = ''): KeptCursor {
  const field = useRef<TextInput>(null);
  const cursor = useRef<number>(undefined);
  return {
    props: {
      ref: field,
      onSelectionChange({ nativeEvent }) {
        // Setting the text moves it as well.
        if (field.current?.isFocused()) cursor.current = nativeEvent.selection.start;
      },
    },
    findLine: () =>
      cursor.current === undefined ? undefined : value.slice(0, cursor.current).split('\n').length - 1,
    showLine(line) {
      const place = value.split('\n').slice(0, Math.floor(line)).join('\n').length + 1;
      // From the end it comes up at the field's top, and else at its lower edge.
      for (const position of [value.length, place]) field.current?.setSelection(position, position);
    },
  };
}
