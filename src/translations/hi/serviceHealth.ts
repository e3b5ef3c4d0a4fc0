/*
 * Maps service identifiers to short Hindi names for the features people see.
 */
import type { Translation } from '@/i18n/copy';
import type { getServiceHealthCopy } from '@/shell/banners/serviceHealth.copy';

/**
 * The values are noun phrases, so they can be placed inside a sentence or list. An identifier
 * without an entry reads as undefined; this object does not fall back to other by itself.
 */
export default {
  agent: 'एजेंट',
  auth: 'साइन इन',
  canvas: 'कैनवास',
  chat: 'चैट',
  connections: 'कनेक्ट किए गए ऐप',
  contexts: 'संदर्भ',
  dictation: 'बोलकर लिखना',
  images: 'इमेज बनाना',
  library: 'मीडिया संग्रह',
  marketplace: 'मार्केटप्लेस',
  media: 'मीडिया बनाना',
  meetings: 'मीटिंग',
  music: 'संगीत बनाना',
  notifications: 'सूचनाएँ',
  plans: 'प्लान',
  recipes: 'रेसिपी',
  research: 'रिसर्च',
  search: 'खोज',
  sharing: 'शेयरिंग',
  uploads: 'फ़ाइल अपलोड',
  video: 'वीडियो बनाना',
  voice: 'लाइव वॉइस',
  other: 'अन्य सुविधाएँ',
} satisfies Translation<typeof getServiceHealthCopy>;
