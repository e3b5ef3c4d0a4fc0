/*
 * Provides the Japanese labels for a composer detail view: sources, tasks and a show-more control.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: '添付したソース',
  tasks: 'タスク',
  more: 'すべて表示',
} satisfies Translation<typeof getComposerDetailCopy>;
