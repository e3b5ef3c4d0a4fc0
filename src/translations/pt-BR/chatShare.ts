/*
 * Brazilian Portuguese message for a share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'Não foi possível criar o link de compartilhamento',
} satisfies Translation<typeof getChatShareCopy>;
