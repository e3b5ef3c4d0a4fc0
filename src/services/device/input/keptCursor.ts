import { useRef } from 'react';
import type { TextInput } from 'react-native';
import type { KeptCursor } from './keptCursor.types';
import { placeOfLine } from './placeOfLine';

/**
 * A phone's field keeps its cursor itself, but its scroll position can't be read or set. So this finds and shows lines
 * by the cursor.
 */
export function useKeptCursor(value = ''): KeptCursor {
  const field = useRef<TextInput>(null);
  const cursor = useRef<number>(undefined);
  return {
    props: {
      ref: field,
      onSelectionChange({ nativeEvent }) {
        // Setting the text also moves the selection, so only moves in the focused field count.
        if (field.current?.isFocused()) cursor.current = nativeEvent.selection.start;
      },
    },
    findLine: () =>
      cursor.current === undefined ? undefined : value.slice(0, cursor.current).split('\n').length - 1,
    showLine(line) {
      const moveTo = (place: number) => field.current?.setSelection(place, place);
      // The field scrolls only until it shows the cursor: from the end of the text, until the line is at its top.
      moveTo(value.length);
      requestAnimationFrame(() => moveTo(placeOfLine(value, line)));
    },
  };
}
