/*
 * Provides the Nepali text for listing, creating, editing and deleting brand kits. Double-brace
 * tokens such as {{name}} and {{count}} are left in the strings for later substitution and must
 * survive rewording. The total in slotsFilled is written out as 5, so a count of 3 reads "5 मध्ये
 * 3 थपिए"; a different number of slots needs a text change.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'ब्रान्ड किट',
  loadFailed: 'ब्रान्ड किट लोड भएन',
  emptyTitle: 'अहिलेसम्म ब्रान्ड किट छैन',
  emptyBody: 'AI का लागि लोगो, रङ, फन्ट र लेखन शैली थप्नुहोस्।',
  create: 'ब्रान्ड किट बनाउनुहोस्',
  defaultName: '{{name}} ब्रान्ड',
  createFailed: 'ब्रान्ड किट बनेन',
  updateFailed: 'ब्रान्ड किट अपडेट भएन',
  deleteQuestion: 'यो ब्रान्ड किट मेटाउने?',
  deleteBody: 'यसका लोगो र सेटिङ सधैँका लागि मेटिनेछन्।',
  delete: 'मेटाउनुहोस्',
  deleteFailed: 'ब्रान्ड किट मेटिएन',
  primaryLogo: 'मुख्य लोगो',
  overviewApplyHelp: 'तपाईंका लोगो र रङ प्रयोग हुन्छन्।',
  identitySummary: 'नाम र विवरण',
  slotsFilled: '5 मध्ये {{count}} थपिए',
  noColors: 'अहिलेसम्म रङ छैन',
  colorsConfigured: 'तोकिएका रङ: {{count}}',
  typographySummary: 'शीर्षक र मुख्य पाठका फन्ट',
  noTone: 'अहिलेसम्म लवज छैन',
  toneTraits: 'लवजका गुण: {{count}}',
  deleteBrandKit: 'ब्रान्ड किट मेटाउनुहोस्',
} satisfies Translation<typeof getBrandKitScreenCopy>;
