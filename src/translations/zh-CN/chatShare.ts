/*
 * Holds one Simplified Chinese message for a failed share link.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: '创建分享链接失败',
} satisfies Translation<typeof getChatShareCopy>;
