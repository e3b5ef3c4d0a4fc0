/*
 * Defines the wording of the context selector, with functions for the texts that contain a value.
 */
import { defineCopy } from '@/i18n/copy';

export const getContextSelectorCopy = defineCopy('contextSelector', {
  addContext: 'Add context',
  addToChat: 'Add to chat',
  clearAll: 'Clear all',
  contexts: 'Contexts',
  meetings: 'Meetings',
  searchContexts: 'Search contexts…',
  searchMeetings: 'Search meetings…',
  noContexts: 'No contexts yet',
  noIndexedMeetings: 'No indexed meetings yet',
  allMeetings: 'All meetings',
  searchAllMeetings: 'Search across all your meetings',
  community: 'Community',
  done: 'Done',
  noResults: (label: string, query: string) => `No ${label} found for “${query}”`,
  selectedCount: (count: string) => `Selected (${count})`,
  // `count` only picks the noun, while `shown` is printed as given: 1 and "1" give "1 doc", 0 and
  // "0" give "0 docs".
  documentCount: (count: number, shown: string) => `${shown} ${count === 1 ? 'doc' : 'docs'}`,
});
