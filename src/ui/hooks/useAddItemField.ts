import { useState } from 'react';
import { haptics } from '@/services/device/system/haptics';

type Options = {
  values: string[];
  onChange: (values: string[]) => void;
  toEntry?: (typed: string) => string;
  isSame?: (entry: string, other: string) => boolean;
  /** Whether adding an entry that the list already contains empties the field. */
  clearsDuplicates?: boolean;
};

const trimmed = (typed: string) => typed.trim();
const NOTHING_TYPED = { text: '', entry: '' };

/**
 * Manages an `AddItemField` for a list, such as tags. The typed text is in the list from its first letter, so that
 * leaving loses nothing. Adding it only empties the field.
 */
export function useAddItemField(props: Options) {
  const { values, onChange, toEntry = trimmed, isSame = Object.is, clearsDuplicates } = props;
  // `entry` is what `text` has added to the list: " news" adds "news". Empty if the list had it already.
  const [{ text, entry }, setTyped] = useState(NOTHING_TYPED);
  const typedIndex = entry ? values.lastIndexOf(entry) : -1;
  const addedEntries = typedIndex < 0 ? values : values.filter((_, index) => index !== typedIndex);
  const typedEntries = typedIndex < 0 ? [] : [entry];
  const isNew = (candidate: string) =>
    candidate !== '' && !addedEntries.some((other) => isSame(other, candidate));

  function type(typed: string) {
    const next = toEntry(typed);
    setTyped({ text: typed, entry: isNew(next) ? next : '' });
    if (isNew(next)) onChange([...addedEntries, next]);
    else if (typedEntries.length > 0) onChange(addedEntries);
  }

  return {
    addedEntries,
    field: {
      value: text,
      onChangeText: type,
      onAdd() {
        // Typing has already added the text, unless the list had it before.
        const isDuplicate = typedEntries.length === 0;
        if (!toEntry(text) || (isDuplicate && !clearsDuplicates)) return;
        haptics.lightImpact();
        setTyped(NOTHING_TYPED);
      },
    },
    removeAt: (index: number) =>
      onChange([...addedEntries.filter((_, other) => other !== index), ...typedEntries]),
    choose(suggestion: string) {
      // A suggestion that begins with the typed text replaces it.
      const completesTyped = suggestion.toLowerCase().startsWith(text.trim().toLowerCase());
      haptics.selection();
      onChange([...(completesTyped ? addedEntries : values), suggestion]);
      setTyped(NOTHING_TYPED);
    },
  };
}
