/*
 * Hindi labels for added sources, tasks and the link that shows everything.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'जोड़े गए स्रोत',
  tasks: 'काम',
  more: 'सभी देखें',
} satisfies Translation<typeof getComposerDetailCopy>;
