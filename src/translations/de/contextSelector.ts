/*
 * German text for choosing contexts and meetings to add to a chat, including search hints, empty
 * lists and counts.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'Kontext hinzufügen',
  addToChat: 'Zum Chat hinzufügen',
  clearAll: 'Alle entfernen',
  contexts: 'Kontexte',
  meetings: 'Meetings',
  searchContexts: 'Kontexte durchsuchen…',
  searchMeetings: 'Meetings durchsuchen…',
  noContexts: 'Noch keine Kontexte',
  noIndexedMeetings: 'Noch keine indexierten Meetings',
  allMeetings: 'Alle Meetings',
  searchAllMeetings: 'In all deinen Meetings suchen',
  community: 'Community',
  done: 'Fertig',
  // Raises the first letter of the label because German nouns are capitalised: "kontexte" with the
  // query "Steuer" gives "Keine Kontexte für „Steuer“ gefunden". The rest of the label is left as
  // it is.
  noResults: (label, query) =>
    `Keine ${label.charAt(0).toUpperCase()}${label.slice(1)} für „${query}“ gefunden`,
  // The number stands in brackets after the word, so no plural is needed.
  selectedCount: (count) => `Ausgewählt (${count})`,
  // The abbreviation "Dok." serves singular and plural alike, which is why the count is unused.
  documentCount: (_count, shown) => `${shown} Dok.`,
} satisfies Translation<typeof getContextSelectorCopy>;
