/*
 * Words an approval card in Arabic, with a general title and one that names the action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'بانتظار موافقتك',
  // The action goes in unchanged after the colon, so it must already be display text.
  approveScopedTitle: (action) => `هل تسمح له بهذا: ${action}؟`,
  approve: 'إرسال',
  approveScopedAction: 'السماح لهذه المهمة',
  deny: 'تخطي هذا',
} satisfies Translation<typeof getHarnessCardsCopy>;
