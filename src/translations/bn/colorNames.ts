/*
 * Names theme colours in Bengali by hex value. Keys are lowercase with a leading hash, so
 * "#22C55E" would not match "#22c55e".
 */
import type { Translation } from '@/i18n/copy';
import type { getColorNames } from '@/theme/colorNames.copy';

export default {
  '#10b981': 'পান্না সবুজ',
  '#22c55e': 'সবুজ',
  '#14b8a6': 'নীলচে সবুজ',
  '#0ea5e9': 'আকাশি',
  '#3b82f6': 'নীল',
  '#6366f1': 'গাঢ় নীল',
  '#8b5cf6': 'বেগুনি',
  '#ec4899': 'গোলাপি',
  '#ef4444': 'লাল',
  '#f97316': 'কমলা',
  '#eab308': 'হলুদ',
  '#64748b': 'ধূসর',
} satisfies Translation<typeof getColorNames>;
