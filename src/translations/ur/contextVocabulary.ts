/*
 * Maps context categories, source types, sync targets and refresh intervals to Urdu labels. The
 * keys are fixed identifiers, so rewording a label leaves them untouched. Two keys may share a
 * label, as folder and mailfolder do. Each schedule has a compact and a longer form: '24h' reads
 * as daily in short and as every 24 hours in full.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  categories: {
    development: 'ڈیولپمنٹ',
    marketing: 'مارکیٹنگ',
    design: 'ڈیزائن',
    legal: 'قانون',
    finance: 'مالیات',
    education: 'تعلیم',
    science: 'سائنس',
    health: 'صحت',
    business: 'کاروبار',
    writing: 'تحریر',
    data: 'ڈیٹا اور تجزیات',
    other: 'دیگر',
    general: 'عمومی',
  },
  sourceTypes: { page: 'ویب صفحہ', sitemap: 'سائٹ کا نقشہ', webhook: 'خود بھیجنے والا ماخذ' },
  targetKinds: {
    folder: 'فولڈر',
    file: 'فائل',
    repo: 'ریپوزٹری',
    database: 'ڈیٹا بیس',
    page: 'صفحہ',
    team: 'ٹیم',
    channel: 'چینل',
    label: 'لیبل',
    mailfolder: 'فولڈر',
  },
  schedules: {
    '1h': { short: 'ہر گھنٹے', full: 'ہر گھنٹے بعد' },
    '6h': { short: 'ہر 6 گھنٹے', full: 'ہر 6 گھنٹے بعد' },
    '24h': { short: 'روزانہ', full: 'ہر 24 گھنٹے بعد' },
    '7d': { short: 'ہفتہ وار', full: 'ہر 7 دن بعد' },
  },
} satisfies Translation<typeof getContextVocabulary>;
