/*
 * Words the Urdu approval card, with general and action-specific variants.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'آپ کی اجازت درکار ہے',
  // The action follows a colon, so its wording needs no grammatical fitting into the Urdu
  // sentence.
  approveScopedTitle: (action) => `اس کی اجازت دیں: ${action}؟`,
  approve: 'بھیج دیں',
  approveScopedAction: 'اس کام کے لیے اجازت دیں',
  deny: 'اسے چھوڑ دیں',
} satisfies Translation<typeof getHarnessCardsCopy>;
