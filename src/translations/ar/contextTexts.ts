/*
 * Arabic texts for contexts, keyed by the English wording: errors, and templates for instructions.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Short names such as “Units & currency” stand beside full instructions such as “Report every
 * price in USD.”, which are worded as commands and must stay so in Arabic.
 */
export default {
  'Failed to publish project': 'تعذّر نشر المشروع',
  'Failed to reprocess document': 'تعذّرت إعادة معالجة المستند',
  'Failed to delete context': 'تعذّر حذف السياق',
  'Failed to save output to context': 'تعذّر حفظ الناتج في السياق',
  'Failed to add chat to context': 'تعذّرت إضافة الدردشة إلى السياق',
  TEMPLATES: 'القوالب',
  'Define abbreviations': 'تعريف الاختصارات',
  'Units & currency': 'الوحدات والعملة',
  'Tone & audience': 'النبرة والجمهور',
  'Report every price in USD.': 'اذكر كل الأسعار بالدولار الأمريكي.',
  'Write for a technical audience; keep sentences short.': 'اكتب لجمهور تقني، واجعل الجمل قصيرة.',
  'Add instruction: {{p0}}': 'إضافة توجيه: {{p0}}',
} satisfies Translation<typeof contextTexts>;
