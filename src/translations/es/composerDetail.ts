/*
 * Spanish labels for attached sources, tasks and showing the full list.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Fuentes adjuntas',
  tasks: 'Tareas',
  more: 'Ver todo',
} satisfies Translation<typeof getComposerDetailCopy>;
