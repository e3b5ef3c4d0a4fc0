/*
 * Names colours in Nepali by hex string. Property lookup is case-sensitive, so '#10B981' would not
 * find the lowercase '#10b981' entry.
 */
import type { Translation } from '@/i18n/copy';
import type { getColorNames } from '@/theme/colorNames.copy';

export default {
  '#10b981': 'पन्ना हरियो',
  '#22c55e': 'हरियो',
  '#14b8a6': 'हरियो-निलो',
  '#0ea5e9': 'आकासे',
  '#3b82f6': 'निलो',
  '#6366f1': 'गाढा निलो',
  '#8b5cf6': 'बैजनी',
  '#ec4899': 'गुलाबी',
  '#ef4444': 'रातो',
  '#f97316': 'सुन्तला',
  '#eab308': 'पहेँलो',
  '#64748b': 'खरानी',
} satisfies Translation<typeof getColorNames>;
