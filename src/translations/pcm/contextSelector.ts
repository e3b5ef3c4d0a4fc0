/*
 * Nigerian Pidgin text for choosing contexts and meetings to add to a chat.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'Add context',
  addToChat: 'Add am to chat',
  clearAll: 'Clear all',
  contexts: 'Contexts',
  meetings: 'Meetings',
  searchContexts: 'Find contexts…',
  searchMeetings: 'Find meetings…',
  noContexts: 'No context dey yet',
  noIndexedMeetings: 'We never index any meeting',
  allMeetings: 'All meetings',
  searchAllMeetings: 'Search inside all your meetings',
  community: 'Community',
  done: 'E don do',
  // label lands mid-sentence, so it should read as a noun there: “meeting” and “budget” give “We
  // no see any meeting for “budget””.
  noResults: (label, query) => `We no see any ${label} for “${query}”`,
  // The number stands in brackets, so no plural form is needed.
  selectedCount: (count) => `Wetin you pick (${count})`,
  // Prints shown and uses count only for the noun: 2 with “2” gives “2 docs”.
  documentCount: (count, shown) => `${shown} ${count === 1 ? 'doc' : 'docs'}`,
} satisfies Translation<typeof getContextSelectorCopy>;
