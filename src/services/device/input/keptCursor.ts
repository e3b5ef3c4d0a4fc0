import { useRef } from 'react';
import type { TextInput } from 'react-native';
import type { KeptCursor } from './keptCursor.types';
import { placeOfLine } from './placeOfLine';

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
      const moveTo = (place: number) => field.current?.setSelection(place, place);
      // The field scrolls no further than it must: from its end, the line comes up at the top.
      moveTo(value.length);
      requestAnimationFrame(() => moveTo(placeOfLine(value, line)));
    },
  };
}
