/*
 * German error text for a share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'Der Link zum Teilen konnte nicht erstellt werden',
} satisfies Translation<typeof getChatShareCopy>;
