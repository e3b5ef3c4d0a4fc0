/*
 * Supplies Indonesian wording for approval cards, where a person allows or skips an action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'Perlu persetujuan Anda',
  // Placing the action after a colon keeps its wording apart from the sentence's grammar.
  approveScopedTitle: (action) => `Izinkan tindakan ini: ${action}?`,
  approve: 'Kirim',
  approveScopedAction: 'Izinkan untuk tugas ini',
  deny: 'Lewati',
} satisfies Translation<typeof getHarnessCardsCopy>;
