/*
 * Nigerian Pidgin text for asking the user to approve or skip an action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'E need your go-ahead',
  // action must be a bare verb phrase: “send the email” gives “Make e send the email?”.
  approveScopedTitle: (action) => `Make e ${action}?`,
  approve: 'Send am',
  approveScopedAction: 'Allow am for this task',
  deny: 'Skip this one',
} satisfies Translation<typeof getHarnessCardsCopy>;
