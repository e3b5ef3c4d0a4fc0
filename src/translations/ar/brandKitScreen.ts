/*
 * Gives the brand kit screen its Arabic texts, from the empty state to the question before a
 * deletion.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `{{name}}` and `{{count}}` are placeholders and must keep their spelling. The numbers of colors
 * and tone traits stand after a colon, as in “الألوان المحددة: 3”, so the noun needs no plural
 * forms. The 5 in `slotsFilled` is fixed text.
 */
export default {
  title: 'حزمة الهوية',
  loadFailed: 'تعذّر تحميل حزمة الهوية',
  emptyTitle: 'لا توجد حزمة هوية بعد',
  emptyBody: 'أضف شعارات وألوانًا وخطوطًا وأسلوبًا يتبعها الذكاء الاصطناعي.',
  create: 'إنشاء حزمة هوية',
  defaultName: 'هوية {{name}}',
  createFailed: 'تعذّر إنشاء حزمة الهوية',
  updateFailed: 'تعذّر تحديث حزمة الهوية',
  deleteQuestion: 'حذف حزمة الهوية هذه؟',
  deleteBody: 'ستُحذف شعاراتها وإعداداتها نهائيًا.',
  delete: 'حذف',
  deleteFailed: 'تعذّر حذف حزمة الهوية',
  primaryLogo: 'الشعار الأساسي',
  overviewApplyHelp: 'يستخدم شعاراتك وألوانك.',
  identitySummary: 'الاسم والوصف',
  slotsFilled: 'أُضيف {{count}} من 5',
  noColors: 'لا توجد ألوان بعد',
  colorsConfigured: 'الألوان المحددة: {{count}}',
  typographySummary: 'خطوط العناوين والمتن',
  noTone: 'لا توجد نبرة بعد',
  toneTraits: 'سمات النبرة: {{count}}',
  deleteBrandKit: 'حذف حزمة الهوية',
} satisfies Translation<typeof getBrandKitScreenCopy>;
