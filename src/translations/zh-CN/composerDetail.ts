/*
 * Holds three Simplified Chinese labels for composer details: added sources, tasks and view all.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: '已添加的来源',
  tasks: '任务',
  more: '查看全部',
} satisfies Translation<typeof getComposerDetailCopy>;
