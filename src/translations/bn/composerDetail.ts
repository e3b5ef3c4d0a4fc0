/*
 * Bengali labels for attached sources, tasks and showing everything.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'যুক্ত উৎস',
  tasks: 'কাজ',
  more: 'সব দেখুন',
} satisfies Translation<typeof getComposerDetailCopy>;
