import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'Perlukan kebenaran anda',
  approveScopedTitle: (action) => `Benarkan tindakan ini: ${action}?`,
  approve: 'Hantar',
  approveScopedAction: 'Benarkan untuk tugasan ini',
  deny: 'Langkau ini',
} satisfies Translation<typeof getHarnessCardsCopy>;
