/*
 * Spanish text for a share link that could not be created.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'No se pudo crear el enlace para compartir',
} satisfies Translation<typeof getChatShareCopy>;
