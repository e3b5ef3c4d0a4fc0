/*
 * French error text for a share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'Impossible de créer le lien de partage',
} satisfies Translation<typeof getChatShareCopy>;
