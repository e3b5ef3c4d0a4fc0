/*
 * Bengali wording for choosing contexts and meetings to add to a chat, with search prompts, empty
 * states and selection counts.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'প্রসঙ্গ যোগ করুন',
  addToChat: 'চ্যাটে যোগ করুন',
  clearAll: 'সব সরান',
  contexts: 'প্রসঙ্গ',
  meetings: 'মিটিং',
  searchContexts: 'প্রসঙ্গ খুঁজুন…',
  searchMeetings: 'মিটিং খুঁজুন…',
  noContexts: 'এখনও কোনো প্রসঙ্গ নেই',
  noIndexedMeetings: 'এখনও ইনডেক্স করা কোনো মিটিং নেই',
  allMeetings: 'সব মিটিং',
  searchAllMeetings: 'আপনার সব মিটিংয়ে খুঁজুন',
  community: 'কমিউনিটি',
  done: 'হয়ে গেছে',
  // Takes the label first but prints the query first, as Bengali order requires. A swapped call
  // would still produce a sentence, with the two words in the wrong places.
  noResults: (label, query) => `“${query}”-এর জন্য কোনো ${label} পাওয়া যায়নি`,
  selectedCount: (count) => `বাছাই করা (${count})`,
  documentCount: (_count, shown) => `${shown}টি ডকুমেন্ট`,
} satisfies Translation<typeof getContextSelectorCopy>;
