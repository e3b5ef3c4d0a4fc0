/*
 * Provides three Nepali labels for attached sources, tasks and viewing everything.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'राखिएका स्रोत',
  tasks: 'कामहरू',
  more: 'सबै हेर्नुहोस्',
} satisfies Translation<typeof getComposerDetailCopy>;
