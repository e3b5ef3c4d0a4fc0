/*
 * French labels for attached sources, tasks and a show-all link, type-checked against
 * getComposerDetailCopy.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Sources jointes',
  tasks: 'Tâches',
  more: 'Tout voir',
} satisfies Translation<typeof getComposerDetailCopy>;
