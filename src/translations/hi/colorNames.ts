/*
 * Maps hex colour codes to Hindi colour names. Property lookup is case-sensitive, so a code must
 * arrive in lowercase with its leading #; '#10B981' would not find '#10b981'.
 */
import type { Translation } from '@/i18n/copy';
import type { getColorNames } from '@/theme/colorNames.copy';

export default {
  '#10b981': 'पन्ना हरा',
  '#22c55e': 'हरा',
  '#14b8a6': 'हरा-नीला',
  '#0ea5e9': 'आसमानी',
  '#3b82f6': 'नीला',
  '#6366f1': 'गहरा नीला',
  '#8b5cf6': 'बैंगनी',
  '#ec4899': 'गुलाबी',
  '#ef4444': 'लाल',
  '#f97316': 'नारंगी',
  '#eab308': 'पीला',
  '#64748b': 'स्लेटी',
} satisfies Translation<typeof getColorNames>;
