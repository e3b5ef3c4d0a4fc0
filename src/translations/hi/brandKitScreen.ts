/*
 * Hindi wording for the brand kit screen, covering creation, updating, deletion and the summary of
 * each section.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * slotsFilled names the total first, as Hindi does, so a count of 3 reads "5 में से 3 जोड़े गए";
 * the 5 is fixed text and must follow any change in the number of slots. The colour and tone
 * counts stand after a colon, which avoids agreement with the number.
 */
export default {
  title: 'ब्रांड किट',
  loadFailed: 'ब्रांड किट लोड नहीं हुई',
  emptyTitle: 'अभी कोई ब्रांड किट नहीं',
  emptyBody: 'AI के लिए लोगो, रंग, फ़ॉन्ट और लेखन शैली जोड़ें।',
  create: 'ब्रांड किट बनाएँ',
  defaultName: '{{name}} ब्रांड',
  createFailed: 'ब्रांड किट नहीं बनी',
  updateFailed: 'ब्रांड किट अपडेट नहीं हुई',
  deleteQuestion: 'यह ब्रांड किट मिटाएँ?',
  deleteBody: 'इसके लोगो और सेटिंग हमेशा के लिए मिट जाएँगे।',
  delete: 'मिटाएँ',
  deleteFailed: 'ब्रांड किट नहीं मिटी',
  primaryLogo: 'मुख्य लोगो',
  overviewApplyHelp: 'आपके लोगो और रंग इस्तेमाल होते हैं।',
  identitySummary: 'नाम और विवरण',
  slotsFilled: '5 में से {{count}} जोड़े गए',
  noColors: 'अभी कोई रंग नहीं',
  colorsConfigured: 'तय रंग: {{count}}',
  typographySummary: 'शीर्षक और मुख्य टेक्स्ट के फ़ॉन्ट',
  noTone: 'अभी कोई लहजा नहीं',
  toneTraits: 'लहजे के गुण: {{count}}',
  deleteBrandKit: 'ब्रांड किट मिटाएँ',
} satisfies Translation<typeof getBrandKitScreenCopy>;
