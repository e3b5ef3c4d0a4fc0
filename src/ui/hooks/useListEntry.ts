import { useState } from 'react';
import { haptics } from '@/services/device/system/haptics';

type ListEntry = {
  values: string[];
  onChange: (values: string[]) => void;
  /** Turns the typed text into the entry for the list. */
  toEntry?: (typed: string) => string;
  isSame?: (entry: string, other: string) => boolean;
  /**
   * Whether adding an entry that the list already contains empties the field. Otherwise, the text stays there to be
   * changed.
   */
  dropsRepeated?: boolean;
};

const trimmed = (typed: string) => typed.trim();
const NOTHING = { text: '', entry: '' };

/**
 * Manages the state of an `AddField`. The text in the field is part of the list from the first letter, so that nothing
 * is lost, however the user leaves. Adding it empties the field for the next entry.
 */
export function useListEntry(props: ListEntry) {
  const { values, onChange, toEntry = trimmed, isSame = Object.is, dropsRepeated } = props;
  const [{ text, entry }, setTyped] = useState(NOTHING);
  const at = entry ? values.lastIndexOf(entry) : -1;
  /** All entries except the one that is still being typed. */
  const settled = at < 0 ? values : values.filter((_, index) => index !== at);
  const pending = at < 0 ? [] : [entry];
  const isNew = (given: string) => given !== '' && !settled.some((other) => isSame(other, given));

  function type(typed: string) {
    const next = toEntry(typed);
    setTyped({ text: typed, entry: isNew(next) ? next : '' });
    if (isNew(next)) onChange([...settled, next]);
    else if (pending.length > 0) onChange(settled);
  }

  return {
    settled,
    field: {
      value: text,
      onChangeText: type,
      onAdd() {
        if (!toEntry(text) || (pending.length === 0 && !dropsRepeated)) return;
        haptics.lightImpact();
        setTyped(NOTHING);
      },
    },
    removeAt: (index: number) => onChange([...settled.filter((_, other) => other !== index), ...pending]),
    /** Adds a suggested entry. It replaces what is typed, if it begins with that. */
    choose(offered: string) {
      const isCompleted = offered.toLowerCase().startsWith(text.trim().toLowerCase());
      haptics.selection();
      onChange([...(isCompleted ? settled : values), offered]);
      setTyped(NOTHING);
    },
  };
}
