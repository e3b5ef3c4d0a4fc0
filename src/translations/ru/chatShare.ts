/*
 * Gives the Russian message for a failed chat link creation.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'Не удалось создать ссылку',
} satisfies Translation<typeof getChatShareCopy>;
