import { useState } from 'react';
import { haptics } from '@/services/device/system/haptics';

type ListEntry = {
  values: string[];
  onChange: (values: string[]) => void;
  /** What the list gets of the text that is typed. */
  toEntry?: (typed: string) => string;
  isSame?: (entry: string, other: string) => boolean;
  /** What the list has already leaves the field when it is added, instead of staying to be changed. */
  dropsRepeated?: boolean;
};

const trimmed = (typed: string) => typed.trim();
const NOTHING = { text: '', entry: '' };

/**
 * The state of an `AddField`. What stands in the field belongs to the list from the first letter, so however its user
 * leaves, nothing is left behind. Adding it makes room for the next.
 */
export function useListEntry(props: ListEntry) {
  const { values, onChange, toEntry = trimmed, isSame = Object.is, dropsRepeated } = props;
  const [{ text, entry }, setTyped] = useState(NOTHING);
  const at = entry ? values.lastIndexOf(entry) : -1;
  /** All but the one that is still being typed. */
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
    /** Adds one that was offered. It completes what is typed, if it begins like that. */
    choose(offered: string) {
      const isCompleted = offered.toLowerCase().startsWith(text.trim().toLowerCase());
      haptics.selection();
      onChange([...(isCompleted ? settled : values), offered]);
      setTyped(NOTHING);
    },
  };
}
