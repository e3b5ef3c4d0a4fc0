/*
 * Provides the Urdu text of the composer's tools sheet, from section headings to the planning
 * choices. planLabels and planBlurbs share the keys off, auto and thorough, so a label and its
 * explanation have to be changed as a pair.
 */
import type { getComposerToolsSheetCopy } from '@/chat/composer/tools/composerToolsSheet.copy';
import type { Translation } from '@/i18n/copy';

export default {
  composer: 'پیغام خانہ',
  sendingWith: 'ساتھ بھیجا جائے گا',
  add: 'شامل کریں',
  open: 'کھولیں',
  done: 'ہو گیا',
  beforeIPlan: 'منصوبہ بنانے سے پہلے',
  yourContexts: 'آپ کے سیاق',
  yourMeetings: 'آپ کی میٹنگز',
  favoritesAndYours: 'پسندیدہ اور آپ کی اپنی',
  noRecipesTitle: 'ابھی کوئی ترکیب نہیں',
  // The word after the number stays the same for 1 or 5, so no plural choice is needed.
  connected: (count) => `${count} منسلک`,
  // Follows the same pattern as connected, with the number first and an unchanging phrase after
  // it.
  pending: (count) => `${count} زیرِ التوا`,
  planLabels: { off: 'کبھی نہیں', auto: 'جب ضروری ہو', thorough: 'تفصیلی' },
  planBlurbs: {
    off: 'فوراً مسودہ بنے گا۔ ہر اندازہ پھر بھی مفروضے کے طور پر نظر آئے گا۔',
    auto: 'صرف وہی جس کا جواب آپ کے سیاق، میٹنگز اور فائلوں سے نہ مل سکے۔',
    thorough: 'زیادہ سوال، زیادہ پختہ منصوبہ۔ بار بار چلنے والے کام کے لیے بہترین۔',
  },
} satisfies Translation<typeof getComposerToolsSheetCopy>;
