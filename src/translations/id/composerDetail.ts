/*
 * Gives the Indonesian labels for attached sources, tasks and the see-all control in the composer
 * details.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Sumber terlampir',
  tasks: 'Tugas',
  more: 'Lihat semua',
} satisfies Translation<typeof getComposerDetailCopy>;
