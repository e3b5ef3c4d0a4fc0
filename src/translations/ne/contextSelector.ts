/*
 * Provides Nepali text for picking contexts and meetings to add to a chat.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'सन्दर्भ थप्नुहोस्',
  addToChat: 'च्याटमा थप्नुहोस्',
  clearAll: 'सबै हटाउनुहोस्',
  contexts: 'सन्दर्भहरू',
  meetings: 'मिटिङ',
  searchContexts: 'सन्दर्भ खोज्नुहोस्…',
  searchMeetings: 'मिटिङ खोज्नुहोस्…',
  noContexts: 'अहिलेसम्म सन्दर्भ छैन',
  noIndexedMeetings: 'अहिलेसम्म इन्डेक्स गरिएको मिटिङ छैन',
  allMeetings: 'सबै मिटिङ',
  searchAllMeetings: 'आफ्ना सबै मिटिङमा खोज्नुहोस्',
  community: 'समुदाय',
  done: 'भयो',
  // The output reverses the parameter order: the query comes first, then the label for what was
  // sought.
  noResults: (label, query) => `“${query}” का लागि ${label} भेटिएनन्`,
  // Zero is still shown, as "छानिएका (0)".
  selectedCount: (count) => `छानिएका (${count})`,
  // Uses the display value and ignores the raw count.
  documentCount: (_count, shown) => `${shown} कागजात`,
} satisfies Translation<typeof getContextSelectorCopy>;
