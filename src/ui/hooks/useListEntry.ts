import { useState } from 'react';
import { haptics } from '@/services/device/system/haptics';

type ListEntry = {
  values: string[];
  onChange: (values: string[]) => void;
  /** Turns the typed text into an entry. */
  toEntry?: (typed: string) => string;
  isSame?: (entry: string, other: string) => boolean;
  /**
   * Whether adding an entry that the list already contains empties the field. By default, the text stays there to be
   * changed.
   */
  dropsRepeated?: boolean;
};

const trimmed = (typed: string) => typed.trim();
const NOTHING = { text: '', entry: '' };

/**
 * Manages an `AddField` for a list of texts, such as tags. The typed text is in the list from its first letter, so
 * nothing is lost if the user leaves without pressing "Add". Adding it only empties the field for the next entry.
 */
export function useListEntry(props: ListEntry) {
  const { values, onChange, toEntry = trimmed, isSame = Object.is, dropsRepeated } = props;
  const [{ text, entry }, setTyped] = useState(NOTHING);
  // The position of the typed entry in the list.
  const at = entry ? values.lastIndexOf(entry) : -1;
  /** All entries except the one that is being typed. */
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
    /** Adds a suggested entry. If it begins with the typed text, it replaces that. */
    choose(offered: string) {
      const isCompleted = offered.toLowerCase().startsWith(text.trim().toLowerCase());
      haptics.selection();
      onChange([...(isCompleted ? settled : values), offered]);
      setTyped(NOTHING);
    },
  };
}
