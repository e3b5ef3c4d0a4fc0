/*
 * Indonesian labels for the thinking and working steps of a chat turn.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'Berpikir',
  working: 'Bekerja',
  // No singular case is needed: 1 gives '1 langkah', 5 gives '5 langkah'.
  count: (count) => `${count} langkah`,
  thought: 'berpikir',
  showThinking: 'Tampilkan pemikiran',
  showAllThinking: 'Tampilkan semua pemikiran',
  showLess: 'Lebih sedikit',
} satisfies Translation<typeof getTurnToolsCopy>;
