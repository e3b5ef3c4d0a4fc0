/*
 * Labels the composer's attached sources and tasks in Arabic.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'المصادر المرفقة',
  tasks: 'المهام',
  more: 'عرض الكل',
} satisfies Translation<typeof getComposerDetailCopy>;
