/*
 * Bengali texts for a card that asks the user's permission, in a general and a scoped form.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'আপনার অনুমতি দরকার',
  // The action follows a colon, so its text needs no Bengali case ending.
  approveScopedTitle: (action) => `এটির অনুমতি দেবেন: ${action}?`,
  approve: 'পাঠিয়ে দিন',
  approveScopedAction: 'এই কাজের জন্য অনুমতি দিন',
  deny: 'এটি বাদ দিন',
} satisfies Translation<typeof getHarnessCardsCopy>;
