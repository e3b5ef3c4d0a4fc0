/*
 * Holds the Bengali message for a share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'শেয়ার লিংক তৈরি করা যায়নি',
} satisfies Translation<typeof getChatShareCopy>;
