/*
 * Supplies the Nepali message for a failed share link.
 */
import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'सेयर लिङ्क बनाउन सकिएन',
} satisfies Translation<typeof getChatShareCopy>;
