/*
 * Holds the Arabic texts for sharing an artifact. Fixed texts are strings, while those with a tag
 * or a count are functions that build the text when called.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getArtifactShareCopy } from '@/sharing/artifactShare.copy';

/**
 * Arabic has more plural forms than English, so a singular and a plural aren't enough for a count.
 */
const plural = pluralIn('ar');

export default {
  title: 'مشاركة الأصل',
  close: 'إغلاق',
  visibility: 'الظهور',
  unlisted: 'غير مدرج',
  anyoneWithLink: 'أي شخص لديه الرابط',
  public: 'عام',
  discoverableByEveryone: 'يمكن للجميع العثور عليه',
  private: 'خاص',
  onlyYou: 'أنت فقط',
  category: 'الفئة',
  tags: 'الوسوم',
  addTag: 'أضف وسمًا',
  removeTag: (tag) => `إزالة ${tag}`,
  attachKnowledge: 'إرفاق قواعد معرفتي واجتماعاتي',
  // 1 and 2 are written as words, without a digit. 3 takes the `few` form, 11 `many` and 100
  // `other`, each with its own spelling of the noun.
  contextCount: (count) =>
    plural(count, {
      one: `سياق واحد`,
      two: `سياقان`,
      few: `${count} سياقات`,
      many: `${count} سياقًا`,
      other: `${count} سياق`,
    }),
  meetingCount: (count) =>
    plural(count, {
      one: `اجتماع واحد`,
      two: `اجتماعان`,
      few: `${count} اجتماعات`,
      many: `${count} اجتماعًا`,
      other: `${count} اجتماع`,
    }),
  publishAndGetLink: 'النشر والحصول على رابط',
  shareLink: 'رابط المشاركة',
  siteAddress: 'عنوان الموقع',
  copyLink: 'نسخ الرابط',
  copiedExclamation: 'تم النسخ!',
  share: 'مشاركة',
  notAuthenticated: 'لم تسجّل الدخول.',
  publishFailed: 'تعذّر نشر الأصل. حاول مرة أخرى.',
  networkError: 'خطأ في الشبكة',
  updateVisibilityFailed: 'تعذّر تحديث الظهور.',
  updateCategoryFailed: 'تعذّر تحديث الفئة.',
  updateFailed: 'تعذّر تحديث الأصل',
} satisfies Translation<typeof getArtifactShareCopy>;
