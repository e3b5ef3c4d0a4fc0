/*
 * Holds the Urdu message for a share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'شیئر لنک نہیں بن سکا',
} satisfies Translation<typeof getChatShareCopy>;
