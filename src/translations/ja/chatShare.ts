/*
 * Japanese message for a share link that couldn't be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: '共有リンクを作成できませんでした',
} satisfies Translation<typeof getChatShareCopy>;
