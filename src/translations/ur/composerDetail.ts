/*
 * Names the composer's detail sections in Urdu: attached sources, tasks and the link that shows
 * everything.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'منسلک مآخذ',
  tasks: 'کام',
  more: 'سب دیکھیں',
} satisfies Translation<typeof getComposerDetailCopy>;
