/*
 * Urdu text for publishing an artifact and sharing its link, covering visibility, tags, attached
 * context and failures. Visibility levels pair a short label with a phrase saying who gets access,
 * as unlisted does with anyoneWithLink.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getArtifactShareCopy } from '@/sharing/artifactShare.copy';

const plural = pluralIn('ur');

export default {
  title: 'اثاثہ شیئر کریں',
  close: 'بند کریں',
  visibility: 'کون دیکھ سکتا ہے',
  unlisted: 'غیر مندرج',
  anyoneWithLink: 'لنک رکھنے والا ہر شخص',
  public: 'عوامی',
  discoverableByEveryone: 'ہر کوئی ڈھونڈ سکتا ہے',
  private: 'نجی',
  onlyYou: 'صرف آپ',
  category: 'زمرہ',
  tags: 'ٹیگز',
  addTag: 'ٹیگ شامل کریں',
  // The tag comes first because the Urdu verb closes the phrase.
  removeTag: (tag) => `${tag} ہٹائیں`,
  attachKnowledge: 'میرے علمی ذخیرے اور میٹنگز منسلک کریں',
  // 'سیاق' keeps one form for any count, so no plural lookup is made.
  contextCount: (count) => `${count} سیاق`,
  // Urdu needs two forms: 1 takes 'میٹنگ', while 0 and 2 take 'میٹنگز'.
  meetingCount: (count) => plural(count, { one: `${count} میٹنگ`, other: `${count} میٹنگز` }),
  publishAndGetLink: 'شائع کر کے لنک لیں',
  shareLink: 'شیئر لنک',
  siteAddress: 'سائٹ کا پتا',
  copyLink: 'لنک کاپی کریں',
  copiedExclamation: 'کاپی ہو گیا!',
  share: 'شیئر کریں',
  notAuthenticated: 'آپ سائن ان نہیں ہیں۔',
  publishFailed: 'اثاثہ شائع نہیں ہو سکا۔ دوبارہ کوشش کریں۔',
  networkError: 'نیٹ ورک کی خرابی',
  updateVisibilityFailed: 'رسائی کی ترتیب اپ ڈیٹ نہیں ہو سکی۔',
  updateCategoryFailed: 'زمرہ اپ ڈیٹ نہیں ہو سکا۔',
  updateFailed: 'اثاثہ اپ ڈیٹ نہیں ہو سکا',
} satisfies Translation<typeof getArtifactShareCopy>;
