/*
 * German headings for attached sources and tasks near the chat input, with a label for showing the
 * full list.
 */
import type { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { Translation } from '@/i18n/copy';

export default {
  sources: 'Angehängte Quellen',
  tasks: 'Aufgaben',
  more: 'Alle anzeigen',
} satisfies Translation<typeof getComposerDetailCopy>;
