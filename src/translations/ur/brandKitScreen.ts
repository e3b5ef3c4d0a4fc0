/*
 * Urdu text for the brand kit screen: the empty state, creating, updating and deleting a kit, and
 * summaries of its identity, colours, fonts and tone.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Colour and tone counts follow a label and a colon, as in 'طے کردہ رنگ: 4', so the noun does not
 * depend on the number. In slotsFilled the total of 5 is fixed text and the count is the token, so
 * 3 reads '5 میں سے 3 شامل'.
 */
export default {
  title: 'برانڈ کٹ',
  loadFailed: 'برانڈ کٹ لوڈ نہیں ہو سکی',
  emptyTitle: 'ابھی کوئی برانڈ کٹ نہیں',
  emptyBody: 'لوگو، رنگ، فونٹس اور انداز شامل کریں جن کی AI پیروی کرے۔',
  create: 'برانڈ کٹ بنائیں',
  defaultName: '{{name}} برانڈ',
  createFailed: 'برانڈ کٹ نہیں بن سکی',
  updateFailed: 'برانڈ کٹ اپ ڈیٹ نہیں ہو سکی',
  deleteQuestion: 'یہ برانڈ کٹ حذف کریں؟',
  deleteBody: 'اس کے لوگوز اور ترتیبات ہمیشہ کے لیے ختم ہو جائیں گی۔',
  delete: 'حذف کریں',
  deleteFailed: 'برانڈ کٹ حذف نہیں ہو سکی',
  primaryLogo: 'بنیادی لوگو',
  overviewApplyHelp: 'آپ کے لوگوز اور رنگ استعمال کرتا ہے۔',
  identitySummary: 'نام اور تفصیل',
  slotsFilled: '5 میں سے {{count}} شامل',
  noColors: 'ابھی کوئی رنگ نہیں',
  colorsConfigured: 'طے کردہ رنگ: {{count}}',
  typographySummary: 'سرخی اور متن کے فونٹس',
  noTone: 'ابھی کوئی لہجہ نہیں',
  toneTraits: 'لہجے کی خصوصیات: {{count}}',
  deleteBrandKit: 'برانڈ کٹ حذف کریں',
} satisfies Translation<typeof getBrandKitScreenCopy>;
