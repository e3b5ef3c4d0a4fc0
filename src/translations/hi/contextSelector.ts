/*
 * Hindi text for picking contexts and meetings to add to a chat, with three functions for results
 * and counts.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'संदर्भ जोड़ें',
  addToChat: 'चैट में जोड़ें',
  clearAll: 'सभी हटाएँ',
  contexts: 'संदर्भ',
  meetings: 'मीटिंग',
  searchContexts: 'संदर्भ खोजें…',
  searchMeetings: 'मीटिंग खोजें…',
  noContexts: 'अभी कोई संदर्भ नहीं',
  noIndexedMeetings: 'अभी कोई इंडेक्स की हुई मीटिंग नहीं',
  allMeetings: 'सभी मीटिंग',
  searchAllMeetings: 'अपनी सभी मीटिंग में खोजें',
  community: 'समुदाय',
  done: 'हो गया',
  // Arguments arrive as label then query but print in the opposite order: ('मीटिंग', 'बजट') gives
  // "“बजट” के लिए मीटिंग में कुछ नहीं मिला".
  noResults: (label, query) => `“${query}” के लिए ${label} में कुछ नहीं मिला`,
  selectedCount: (count) => `चुने गए (${count})`,
  // Prints the prepared string, as दस्तावेज़ needs no plural here.
  documentCount: (_count, shown) => `${shown} दस्तावेज़`,
} satisfies Translation<typeof getContextSelectorCopy>;
