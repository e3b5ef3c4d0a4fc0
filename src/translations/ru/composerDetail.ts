/*
 * Labels the composer's attached sources, tasks and expand control in Russian.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Прикреплённые источники',
  tasks: 'Задачи',
  more: 'Показать все',
} satisfies Translation<typeof getComposerDetailCopy>;
