/*
 * Holds the Nigerian Pidgin message for a failed share link.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'We no fit create the share link',
} satisfies Translation<typeof getChatShareCopy>;
