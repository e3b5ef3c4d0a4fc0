/*
 * Gives the Arabic error for a share link that couldn't be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'تعذّر إنشاء رابط المشاركة',
} satisfies Translation<typeof getChatShareCopy>;
