import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'ब्रैंड किट',
  loadFailed: 'ब्रैंड किट लोड नहीं हुई',
  emptyTitle: 'अभी कोई ब्रैंड किट नहीं',
  emptyBody: 'AI के लिए लोगो, रंग, फ़ॉन्ट और लेखन शैली जोड़ें।',
  create: 'ब्रैंड किट बनाएँ',
  defaultName: '{{name}} ब्रैंड',
  createFailed: 'ब्रैंड किट नहीं बनी',
  updateFailed: 'ब्रैंड किट अपडेट नहीं हुई',
  deleteQuestion: 'यह ब्रैंड किट मिटाएँ?',
  deleteBody: 'इसके लोगो और सेटिंग हमेशा के लिए मिट जाएँगे।',
  delete: 'मिटाएँ',
  deleteFailed: 'ब्रैंड किट नहीं मिटी',
  primaryLogo: 'मुख्य लोगो',
  overviewApplyHelp: 'आपके लोगो और रंग इस्तेमाल होते हैं।',
  identitySummary: 'नाम और विवरण',
  slotsFilled: '5 में से {{count}} जोड़े गए',
  noColors: 'अभी कोई रंग नहीं',
  colorsConfigured: 'तय रंग: {{count}}',
  typographySummary: 'शीर्षक और मुख्य पाठ के फ़ॉन्ट',
  noTone: 'अभी कोई लहजा नहीं',
  toneTraits: 'लहजे के गुण: {{count}}',
  deleteBrandKit: 'ब्रैंड किट मिटाएँ',
} satisfies Translation<typeof getBrandKitScreenCopy>;
