/*
 * Brazilian Portuguese labels for the composer's attached sources, tasks and expand action.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Fontes anexadas',
  tasks: 'Tarefas',
  more: 'Ver tudo',
} satisfies Translation<typeof getComposerDetailCopy>;
