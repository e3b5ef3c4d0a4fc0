import type { Translation } from '@/i18n/copy';
import type { getChatShareCopy } from '@/sharing/chatShare.copy';

export default {
  createFailed: 'Gagal mencipta pautan kongsi',
} satisfies Translation<typeof getChatShareCopy>;
