/*
 * Supplies the Malay wording for thinking and step labels; the count is interpolated as given, so
 * 3 reads "3 langkah".
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'Berfikir',
  working: 'Sedang bekerja',
  count: (count) => `${count} langkah`,
  thought: 'pemikiran',
  showThinking: 'Tunjukkan pemikiran',
  showAllThinking: 'Tunjukkan semua pemikiran',
  showLess: 'Tunjuk sedikit',
} satisfies Translation<typeof getTurnToolsCopy>;
