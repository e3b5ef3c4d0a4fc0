/*
 * Hindi message for a chat share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'शेयर लिंक नहीं बन सका',
} satisfies Translation<typeof getChatShareCopy>;
