/*
 * Nigerian Pidgin labels for the composer's detail area: attached sources, tasks and a link to
 * more.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Sources wey you attach',
  tasks: 'Tasks',
  more: 'See all',
} satisfies Translation<typeof getComposerDetailCopy>;
