/*
 * Words the approval or skipping of a pending action in Nepali.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'तपाईंको स्वीकृति चाहिन्छ',
  // The action closes the question after a colon, so it needs no case ending.
  approveScopedTitle: (action) => `यसको अनुमति दिने: ${action}?`,
  approve: 'पठाउनुहोस्',
  approveScopedAction: 'यो कामका लागि अनुमति दिनुहोस्',
  deny: 'यो छोड्नुहोस्',
} satisfies Translation<typeof getHarnessCardsCopy>;
