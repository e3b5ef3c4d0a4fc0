/*
 * Names the categories, source types, targets and schedules of contexts in Arabic.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The keys are identifiers and stay untranslated. `folder` and `mailfolder` share one Arabic word,
 * so the label alone doesn't tell them apart. Each schedule has a short and a full text: `6h`
 * abbreviates the hours in the short one, while `1h` reads the same in both.
 */
export default {
  categories: {
    development: 'التطوير',
    marketing: 'التسويق',
    design: 'التصميم',
    legal: 'القانون',
    finance: 'المالية',
    education: 'التعليم',
    science: 'العلوم',
    health: 'الصحة',
    business: 'الأعمال',
    writing: 'الكتابة',
    data: 'البيانات والتحليلات',
    other: 'أخرى',
    general: 'عام',
  },
  sourceTypes: { page: 'صفحة ويب', sitemap: 'خريطة الموقع', webhook: 'مصدر يرسل تلقائيًا' },
  targetKinds: {
    folder: 'مجلد',
    file: 'ملف',
    repo: 'مستودع',
    database: 'قاعدة بيانات',
    page: 'صفحة',
    team: 'فريق',
    channel: 'قناة',
    label: 'تصنيف',
    mailfolder: 'مجلد',
  },
  schedules: {
    '1h': { short: 'كل ساعة', full: 'كل ساعة' },
    '6h': { short: 'كل 6 س', full: 'كل 6 ساعات' },
    '24h': { short: 'يوميًا', full: 'كل 24 ساعة' },
    '7d': { short: 'أسبوعيًا', full: 'كل 7 أيام' },
  },
} satisfies Translation<typeof getContextVocabulary>;
